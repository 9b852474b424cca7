namespace Ostrel.Game;

/// <summary>The view of one unit.</summary>
public partial class Agent : Component
{
    private Vector3 v3_;
    private Vector3 angle_;

    public Monster monster_data;
    public AgentAnimation animation;
    public SceneObject transform => Object;

    public void removeAllSkillEmitter() => throw new NotImplementedException();
    public Emitter getEmitter() => throw new NotImplementedException();
    public SoundProvider getSoundProvider() => throw new NotImplementedException();

    /// <summary>Takes the place and the facing that the logic has moved on to.</summary>
    public void syncPositionFromLogic()
    {
        if (monster_data.updateUIPosition(ref v3_))
        {
            transform.Position = v3_;
        }
        if (monster_data.updateUIAngle(ref angle_))
        {
            transform.Angles = angle_;
        }
    }
}
