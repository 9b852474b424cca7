namespace Ostrel.Game;

// The shock wave goes where the player points: an arrow follows the pointer until he taps.
public sealed partial class KingController
{
    private const float Reach = 40, ArrowLength = 14, ArrowWidth = 2.4f;

    private static readonly Vector4 arrowColour = new(1, 0.78f, 0.25f, 0.72f);

    /// <summary>The king whose wave is aimed.</summary>
    private static KingController lastWaveCtrl_;

    private SceneObject waveDir_;

    /// <summary>The player has tapped where the wave is to go.</summary>
    private bool releases_;

    /// <summary>The frame in which the button was let go.</summary>
    private int aimsSince_;

    /// <summary>A tap on the field: lets the aimed wave go.</summary>
    /// <returns>False when none is aimed, and the tap means something else.</returns>
    public static bool checkReleaseWave()
    {
        if (!lastWaveCtrl_.Alive() || !lastWaveCtrl_.waveDir_.Alive())
        {
            return false;
        }

        lastWaveCtrl_.releases_ = true;
        return true;
    }

    private void startAiming()
    {
        if (waveDir_.Alive())
        {
            return;
        }

        if (CameraHelper.kVisibleDetector?.isInVision(Object.Position, true) == false)
        {
            CameraHelper.mainCameraLookAt(Object.Position);
        }

        lastWaveCtrl_ = this;
        releases_ = false;
        aimsSince_ = Frame.Number;
        waveDir_ = makeArrow();
    }

    private void stopAiming()
    {
        waveDir_.releaseImmediate();
        waveDir_ = null;
    }

    private void aim()
    {
        if (!waveDir_.Alive())
        {
            return;
        }

        // Whoever lets go of anything else has changed his mind. Taps are told before this.
        if (Input.WentUp(Key.MouseLeft) && !releases_ && Frame.Number != aimsSince_)
        {
            stopAiming();
            return;
        }

        if (targetBelowPointer() is not { } target)
        {
            releases_ = false;
            return;
        }

        var way = target - Object.Position;
        waveDir_.Position = Object.Position + new Vector3(0, 0.3f, 0);
        waveDir_.Yaw = (float)(Math.Atan2(way.X, way.Z) * 180 / Math.PI);
        if (releases_)
        {
            stopAiming();
            coolDown();
            myData_.postMsg(MsgDir.UI2Logic, MsgID.ShockWave, MsgLevel.CannotDiscard, true, AstarDef.v3ToV2(way));
        }
    }

    /// <summary>On the king's own ground, and no farther than his wave goes.</summary>
    private Vector3? targetBelowPointer()
    {
        if (!CameraHelper.getPointerRay(out var ray) || !new Plane3(Vector3.UnitY, Object.Position).Hit(ray, out var distance))
        {
            return null;
        }

        var target = ray.At(distance);
        var far = Vector3.DistanceSquared(target, Object.Position);
        return far is > 0.01f and <= Reach * Reach ? target : null;
    }

    private static SceneObject makeArrow()
    {
        MeshBuilder arrow = new();
        const float Neck = ArrowLength - ArrowWidth * 1.6f, Half = ArrowWidth / 2;
        arrow.Quad(new(-Half, 0, 2.5f), new(-Half, 0, Neck), new(Half, 0, Neck), new(Half, 0, 2.5f), arrowColour);
        arrow.Triangle(new(-ArrowWidth * 1.2f, 0, Neck), new(0, 0, ArrowLength), new(ArrowWidth * 1.2f, 0, Neck), arrowColour);
        var thing = new SceneObject("Wave direction");
        var renderer = thing.Add<MeshRenderer>();
        renderer.Mesh = arrow.Build("Arrow");
        renderer.SharedMaterial = BarrackManager.getChassisMaterial();
        renderer.CastsShadow = false;
        return thing;
    }
}
