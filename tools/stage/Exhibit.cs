namespace Ostrel.Stage;

/// <summary>
/// A small scene that shows a service at work. Every class that derives from this one is found; its name is the exhibit's.
/// Give each a file of its own under exhibits/.
/// </summary>
public abstract class Exhibit
{
    /// <summary>What there is to see, in one line.</summary>
    public abstract string About { get; }

    /// <summary>After how many seconds a picture shows most.</summary>
    public virtual float BestMoment => 1;

    /// <summary>A picture's time only runs while this holds, so that what an exhibit waits for has happened before.</summary>
    public virtual bool Ready => true;

    /// <summary>Builds the scene.</summary>
    public abstract void Show();
}
