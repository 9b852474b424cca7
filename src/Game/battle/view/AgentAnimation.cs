namespace Ostrel.Game;

/// <summary>A unit's clips: standing by, walking, striking, dying.</summary>
public partial class AgentAnimation : Component
{
    public ModelAnimation impl;
    public bool enable { set => throw new NotImplementedException(); }
    public float getDieLength() => throw new NotImplementedException();
    public void die(bool fade) => throw new NotImplementedException();
    public void standby() => throw new NotImplementedException();
}
