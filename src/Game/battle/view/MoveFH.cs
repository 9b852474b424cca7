namespace Ostrel.Game;

/// <summary>
/// Leads a figure to its place with whatever walks it there. Where it gets no further it steps aside; when it has arrived it stands in
/// the way of others and strikes. Whoever puts it on a figure calls its two steps, for instance once a frame.
/// </summary>
public sealed class MoveFH : Component
{
    private const string AttackClip = "fh_attack";

    /// <summary>Seconds between two looks whether it gets on.</summary>
    private const float BlockCheckPeriod = 0.8f;

    /// <summary>Who goes less than this part of his speed is blocked.</summary>
    private const float MoveMinDistBySpeed = 0.2f;

    /// <summary>How far it steps aside, in radii.</summary>
    private const float MoveMaxDistByRadius = 2;
    private const float StepDone = 0.1f;
    private const int SideSteps = 3;

    /// <summary>Side steps are seen from the way to this.</summary>
    public SceneObject m_target;
    public Vector3 m_targetPos;
    public float m_targetStop;

    private float m_totalBlockDelta;
    private Vector3 m_prevPos;

    /// <summary>The side step that it makes, and the last one that helped; 0 for none.</summary>
    private int m_moveDir, m_lastOKDir;

    public INavigationAgent m_agent { get; set; }
    public INavigationObstacle m_obstacle { get; set; }
    public bool m_reached { get; private set; }

    /// <summary>Sets off, or goes on another way.</summary>
    public void Steer()
    {
        m_prevPos = Object.Position;
        if (m_moveDir == 0)
        {
            (m_agent.Destination, m_agent.StoppingDistance) = (m_targetPos, m_targetStop);
        }
        else
        {
            var turn = m_moveDir switch { 1 => -90, 2 => 90, _ => 180 };
            var way = Space.Rotate(Space.Turn(0, turn, 0), m_target.Position - Object.Position) with { Y = 0 };
            var aside = way == Vector3.Zero ? default : Vector3.Normalize(way) * (m_agent.Radius * MoveMaxDistByRadius);
            (m_agent.Destination, m_agent.StoppingDistance) = (Object.Position + aside, 0);
        }

        m_agent.ResetPath();
    }

    public void CheckReach()
    {
        if (m_reached || m_moveDir != 0 || m_agent.RemainingDistance > m_agent.StoppingDistance)
        {
            return;
        }

        (m_obstacle.Radius, m_obstacle.Height) = (m_agent.Radius, m_agent.Height);
        (m_agent.Active, m_obstacle.Active, m_reached) = (false, true, true);
        if (Get<ModelAnimation>() is { } clips && clips[AttackClip] != null)
        {
            clips.CrossFade(AttackClip);
        }
    }

    public void AvoidBlock()
    {
        if (m_reached)
        {
            return;
        }

        if (m_moveDir != 0 && m_agent.RemainingDistance < StepDone)
        {
            (m_lastOKDir, m_moveDir) = (m_moveDir, 0);
            Steer();
        }

        m_totalBlockDelta += Frame.Delta;
        if (m_totalBlockDelta < BlockCheckPeriod)
        {
            return;
        }

        m_totalBlockDelta = 0;
        var gone = Vector3.Distance(Object.Position, m_prevPos);
        m_prevPos = Object.Position;
        if (gone < m_agent.Speed * BlockCheckPeriod * MoveMinDistBySpeed)
        {
            var last = m_moveDir != 0 ? m_moveDir : m_lastOKDir;
            m_lastOKDir = m_moveDir != 0 ? 0 : m_lastOKDir;
            m_moveDir = last % SideSteps + 1;
            Steer();
        }
    }
}
