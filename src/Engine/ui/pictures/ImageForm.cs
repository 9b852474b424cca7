namespace Ostrel.Engine;

/// <summary>How an image covers its area.</summary>
public enum ImageForm
{
    /// <summary>Stretched.</summary>
    Plain,

    /// <summary>The picture's borders keep their width.</summary>
    Sliced,

    /// <summary>Repeated at its own size.</summary>
    Tiled,

    /// <summary>Up to a share, from the left.</summary>
    FilledRight,

    /// <summary>Up to a share, from the bottom.</summary>
    FilledUp,

    /// <summary>Up to a share, around the middle, clockwise from the top.</summary>
    FilledAround,
}
