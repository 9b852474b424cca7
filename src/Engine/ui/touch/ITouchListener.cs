namespace Ostrel.Engine;

/// <summary>Components that hear of touches at the <see cref="TouchArea"/> of their object.</summary>
public interface ITouchListener
{
    /// <summary>Press, and release wherever the pointer is by then.</summary>
    void OnPress(bool pressed) { }
    void OnTap() { }

    /// <summary>After both taps.</summary>
    void OnDoubleTap() { }

    /// <summary>When a press has lasted, and when it ends.</summary>
    void OnLongPress(bool began) { }

    /// <summary>The mouse came or left.</summary>
    void OnHover(bool over) { }
}
