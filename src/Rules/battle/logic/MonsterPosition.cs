namespace Ostrel;

/// <summary>
/// Where a monster stands: the logic position, and the view position that follows it smoothly. Points are in
/// thousandths of a world unit.
/// </summary>
public sealed class MonsterPosition
{
    /// <summary>Squared distance from which the view jumps instead of gliding.</summary>
    private const float OffsetDistThr = 10000000;

    /// <summary>Seconds in which the view would cover what is left of the way.</summary>
    private const float SmoothDelaySec = 0.1f;

    private const int StairsZFrom = 192000, StairsZTo = 209000, StairsYTo = 7380;
    private const int PKGroundXFrom = 151899, PKGroundXTo = 284200;
    private const float Unit = 1000f;

    /// <summary>
    /// The logic position in one value, x above z: path search reads it all the time, and either thread must get
    /// both coordinates of the same moment without a lock.
    /// </summary>
    private long logicPoint;
    private int logicPosY_;

    /// <summary>The view position and height. The view thread alone moves them.</summary>
    private AstarDef.V2 uiPosV2_;
    private int uiPosY_;

    private Vector3 uiV3_;

    /// <summary>The monster's yaw in degrees, for the view.</summary>
    public int eulerAngleY;

    /// <summary>A wood monster that was not dispatched yet.</summary>
    public bool inStagingArea;

    /// <summary>The unit's drawn bounds.</summary>
    public Vector3 boundsCenter, boundsExtends;

    /// <summary>What shows the monster, if anything does.</summary>
    internal object? view;

    private bool logicInVision_, uiInVision_;
    private int lastVisionFrame_ = -1;

    /// <summary>Speed of the view position in thousandths per second; 0 after a jump.</summary>
    private float followSpeed;

    public MonsterPosition(MonsterBasic basic, int id)
    {
        inStagingArea = basic.isWoodMonster;
        if (inStagingArea)
        {
            Logger.Log($"monster:{id}_{basic.name} inStagingArea=true");
        }
    }

    public AstarDef.V2 logicPosV2
    {
        get
        {
            var point = Volatile.Read(ref logicPoint);
            return new AstarDef.V2((int)(point >> 32), (int)point);
        }
        private set => Volatile.Write(ref logicPoint, (long)value.x << 32 | (uint)value.z);
    }

    public int logicPosY => logicPosY_;

    public AstarDef.V2 uiPosV2 => uiPosV2_;

    public int uiPosY => uiPosY_;

    /// <summary>The view position in world units.</summary>
    public Vector3 uiV3 { get => uiV3_; set => uiV3_ = value; }

    /// <summary>The height of the kings' plane.</summary>
    public static int kingPlaneY => BattleMode.is1V1 ? LaneSlopes.kingPlaneY : StairsYTo;

    public static int computeY(byte sendToPlayerPos, bool inStagingArea, AstarDef.V2 v)
    {
        if (BattleMode.is1V1)
        {
            return (int)(LaneSlopes.yFor1v1(sendToPlayerPos, inStagingArea, v) * Unit);
        }

        if (inStagingArea)
        {
            return Monster.SPOffsetY;
        }

        if (v.z < StairsZFrom || v.x is >= PKGroundXFrom and <= PKGroundXTo)
        {
            return 0;
        }

        return v.z >= StairsZTo ? StairsYTo : (v.z * StairsYTo - StairsZFrom * StairsYTo) / (StairsZTo - StairsZFrom);
    }

    /// <returns>False when the monster already stands there.</returns>
    public bool setLogicPosition(byte sendToPlayerPos, AstarDef.V2 v, out AstarDef.V2 oldv)
    {
        lock (this)
        {
            oldv = logicPosV2;
            if (v == oldv)
            {
                return false;
            }

            logicPosV2 = v;
            logicPosY_ = computeY(sendToPlayerPos, inStagingArea, v);
            return true;
        }
    }

    public void removeFromStagingArea()
    {
        lock (this)
        {
            eulerAngleY = 0;
            logicInVision_ = uiInVision_ = false;
            logicPosV2 = uiPosV2_ = default;
            logicPosY_ = uiPosY_ = 0;
            lastVisionFrame_ = -1;
            inStagingArea = false;
        }
    }

    /// <summary>Moves the view position toward the logic position, once per drawn frame.</summary>
    public void updateUIPosition(out Vector3 v3)
    {
        float x, y, z;
        lock (this)
        {
            var target = logicPosV2;
            if (uiPosV2_ == target && uiPosY_ == logicPosY_)
            {
                v3 = uiV3_;
                return;
            }

            (x, y, z) = (target.x, logicPosY_, target.z);
        }

        float dx = x - uiPosV2_.x, dy = y - uiPosY_, dz = z - uiPosV2_.z;
        var squared = dx * dx + dy * dy + dz * dz;
        float stride = 1;
        if (squared < OffsetDistThr)
        {
            stride = glide(squared);
        }

        if (stride < 1)
        {
            (x, y, z) = (uiPosV2_.x + dx * stride, uiPosY_ + dy * stride, uiPosV2_.z + dz * stride);
        }
        else
        {
            followSpeed = 0;
        }

        uiPosV2_.x = (int)x;
        uiPosV2_.z = (int)z;
        uiPosY_ = (int)y;
        uiV3_ = new Vector3(uiPosV2_.x / Unit, uiPosY_ / Unit, uiPosV2_.z / Unit);
        v3 = uiV3_;
    }

    /// <summary>The monster is in the camera's sight where the logic or the view has it. Asks once per drawn frame.</summary>
    public bool needRender
    {
        get
        {
            var frame = FrameClock.Number;
            if (frame != lastVisionFrame_)
            {
                lookUp();
                lastVisionFrame_ = frame;
            }

            return logicInVision_ || uiInVision_;
        }
    }

    /// <returns>The part of the way to go in this frame.</returns>
    private float glide(float squared)
    {
#pragma warning disable RS0030 // the view's way of following; the logic never reads it
        var length = MathF.Sqrt(squared);
#pragma warning restore RS0030
        var speed = length / SmoothDelaySec;
        if (followSpeed > 0)
        {
            speed = (followSpeed * 3 + speed) * 0.25f;
        }

        followSpeed = speed;
        var covered = speed * FrameClock.Delta;
        return length > covered ? covered / length : 1;
    }

    private void lookUp()
    {
        logicInVision_ = uiInVision_ = false;
        if (uiV3_.X != 0 || uiV3_.Z != 0)
        {
            uiInVision_ = isSeen(uiV3_);
        }

        if (!uiInVision_)
        {
            var logic = logicPosV2;
            var point = new Vector3(logic.x / Unit, 0, logic.z / Unit);
            if (point.X != uiV3_.X || point.Z != uiV3_.Z)
            {
                logicInVision_ = isSeen(point);
            }
        }
    }

    /// <summary>A battle without a camera shows nothing.</summary>
    private static bool isSeen(Vector3 point) => IBattleView.Current?.isInVision(point) == true;
}
