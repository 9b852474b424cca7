namespace Ostrel.Game;

/// <summary>The player's screen: in which size a slow machine draws the field, and when the screen may go dark.</summary>
public static class FrameManagerScreen
{
    /// <summary>Seconds without a touch, after which nobody seems to look.</summary>
    private const float kOperateMaxTime = 600;

    private static float last_operate_timer_;
    private static Vector2 pointer;

    extension(FrameManager)
    {
        public static bool isMobile => PlatformSupporter.isMobile;

        /// <summary>In which size the field is drawn now.</summary>
        public static int ScaleWidth => Screen.Seen.Width;

        public static int ScaleHeight => Screen.Seen.Height;

        /// <summary>With the program.</summary>
        public static void initFrameManager()
        {
            Screen.Less = scaleResolution;
            reset();
        }

        /// <summary>Once a frame: whoever does something keeps the screen awake.</summary>
        public static void checkOperateTimer()
        {
            if (Input.Pointer != pointer || Input.Wheel != 0 || Input.AnyHeld)
            {
                pointer = Input.Pointer;
                reset();
            }
            else if (Frame.RealTime >= last_operate_timer_ + kOperateMaxTime)
            {
                Screen.StaysAwake = false;
            }
        }

        /// <summary>The player is there.</summary>
        public static void reset()
        {
            last_operate_timer_ = Frame.RealTime;
            Screen.StaysAwake = true;
        }
    }

    /// <summary>At most as fine as the design, in the shape of the screen. What isn't finer stays as it is.</summary>
    public static (int Width, int Height) scaleResolution(int width, int height)
    {
        const float Design = FrameManager.kDesignWidth / (float)FrameManager.kDesignHeight;
        if (Math.Max(width, height) <= FrameManager.kDesignWidth)
        {
            return (width, height);
        }

        var shape = width / (float)height;
        var less = shape > Design ? (Width: (int)(shape * FrameManager.kDesignHeight), Height: FrameManager.kDesignHeight)
            : (Width: FrameManager.kDesignWidth, Height: (int)(FrameManager.kDesignWidth / shape));
        return less.Width < width ? less : (width, height);
    }
}
