#pragma once

/// A service of the running program, null when there is none: `findService(&zqAppCore::fxManager)`. For what also works
/// by itself, as in tests, or outlives the program's services.
template <class Program, class Service> Service* findService(Service* (Program::*service)() const)
{
    const Program* program = Program::instance();
    return program ? (program->*service)() : nullptr;
}
