namespace Ostrel.Game;

/// <summary>Calls the movers of the view once a frame.</summary>
public partial class OrbitManager : Component
{
    public static OrbitManager Instance => throw new NotImplementedException();
    public void addOrbitMover(Action callback) => throw new NotImplementedException();
    public void removeOrbitMover(Action callback) => throw new NotImplementedException();
}
