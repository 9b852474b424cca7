namespace Ostrel.Game;

/// <summary>The view of one unit.</summary>
public partial class Agent : Component
{
    public AgentAnimation animation;
    public SceneObject transform => Object;

    public void removeAllSkillEmitter() => throw new NotImplementedException();
    public Emitter getEmitter() => throw new NotImplementedException();
    public SoundProvider getSoundProvider() => throw new NotImplementedException();
    public void syncPositionFromLogic() => throw new NotImplementedException();
}
