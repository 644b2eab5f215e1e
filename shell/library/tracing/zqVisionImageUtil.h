#pragma once

#include <opencv2/core.hpp>

#include <vector>

/// The steps that make lines of a picture. Pictures are 8-bit: blue, green, red, or one channel of greys or edges.
/// Nothing given is changed; any thread.
class zqVisionImageUtil
{
public:
    using Contour = std::vector<cv::Point>; ///< pixels in drawing order, rows downwards
    using Contours = std::vector<Contour>;

    struct VisionCfg
    {
        /// @name Filters of the picture; 0 is none
        int p_median_blur = 1; ///< passes
        int p_box_blur = 0; ///< pixels beside the one
        int p_gauss = 0; ///< sigma
        int p_unsharp = 0; ///< sigma
        int p_median_sharpen = 0; ///< strength
        int g_equalize = 1; ///< whether dark pictures are brightened

        int can_sobel = 1; ///< 0 to 2: the edge finder looks at 3, 5 or 7 pixels

        /// @name The search for the contrast that makes an edge
        int auto_cutoffpoints = 1200; ///< points that are enough
        int auto_tmin = 20;
        int auto_tfaint = 10; ///< where it ends, for pictures that are soft all over
        int auto_tmax = 270; ///< where it begins
        int auto_steps = 10;
        int cl_discardlen = 30; ///< pixels; shorter contours don't count

        /// @name Thickens edges until they join; radius in pixels, 0 is none
        int conimg_dilate = 0;
        int conimg_erode = 0;

        /// @name Corners nearer to the line than half so many pixels go
        int cl_raw_polygon = 3; ///< before the lines are thinned
        int cl_polygon = 1; ///< after it
        int cl_maxpoints = 750; ///< what the beam has time for in a frame
    };
    static VisionCfg cfg;

    /// @name Pictures. A size is the side of the square that the result fits; 0 hands the picture back as it is
    static cv::Mat img_preprocess(int size, const cv::Mat& image);
    static cv::Mat img_grayimage(int size, const cv::Mat& image);
    /// Edges stronger than `high`, and those stronger than `low` that touch them.
    static cv::Mat img_processCannyGray(const cv::Mat& image, int low, int high);
    static cv::Mat img_processContourImage(int size, const cv::Mat& edges);
    /// Fits the picture between bars. Of an odd space a row or column stays free.
    static cv::Mat img_letterboxToSize(const cv::Mat& image, int width, int height, const cv::Scalar& fill);
    static cv::Mat img_letterboxExpandToSquare(const cv::Mat& image, const cv::Scalar& fill);

    /// @name Contours. Lengths are open: the way back to the first point doesn't count
    static Contours con_findContours(const cv::Mat& edges);
    static Contours con_discardByLen(const Contours& contours, float minLength);
    /// Without `isClosed` each contour keeps its ends, and one that ends where it began still does.
    static Contours con_polygonize(const Contours& contours, float strength, bool isClosed = true);
    /// Leaves out the corners of an open line that lie nearer to it than the tolerance. It keeps its ends, also where
    /// they meet. For pixels and for the laser's coordinates.
    template <class Point> static std::vector<Point> con_simplify(const std::vector<Point>& line, double tolerance);
    /// The longest ones, up to the one that fills a frame of so many points: along the lines, round their corners and
    /// in the dark between them. `size` is the picture's.
    static Contours con_clipToBeamTime(int size, const Contours& contours, float points);
    static int con_countPoints(const Contours& contours);
};
