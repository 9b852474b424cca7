namespace Ostrel.Game;

// The shock wave goes where the player points: an arrow follows the pointer until he taps.
public sealed partial class KingController
{
    private const float ArrowLength = 14, ArrowWidth = 2.4f;

    /// <summary>The arrow grows with the way to the pointer; at this distance it is as long as it was made.</summary>
    private const float DirLen = 25, SmallestArrow = 0.5f, LargestArrow = 1.2f;

    private static readonly Vector4 arrowColour = new(1, 0.78f, 0.25f, 0.72f), bandColour = new(1, 0.86f, 0.45f, 0.26f);

    /// <summary>The king whose wave is aimed.</summary>
    private static KingController? lastWaveCtrl_;

    private SceneObject? waveDir;

    /// <summary>The ground that the wave will tear open; it lies below the arrow.</summary>
    private SceneObject? waveBand;
    private WavePositionInfo? wavePosition_;

    /// <summary>Where the arrow points: ahead of the king until the pointer comes near him.</summary>
    private Vector3 waveWay;

    /// <summary>The player has tapped where the wave is to go.</summary>
    private bool releases;

    /// <summary>The frame in which the button was let go.</summary>
    private int aimsSince;

    /// <summary>A tap on the field: lets the aimed wave go.</summary>
    /// <returns>False when none is aimed, and the tap means something else.</returns>
    public static bool checkReleaseWave()
    {
        if (!lastWaveCtrl_.Alive() || !lastWaveCtrl_.waveDir.Alive())
        {
            return false;
        }

        lastWaveCtrl_.releases = true;
        return true;
    }

    private void startAiming()
    {
        if (waveDir.Alive())
        {
            return;
        }

        // He and the ground around him.
        var around = new Vector3(0, 0, 7);
        if (!CameraHelper.isInVision(Object.Position - around, true) || !CameraHelper.isInVision(Object.Position + around, true))
        {
            CameraHelper.mainCameraLookAt(Object.Position);
        }

        lastWaveCtrl_ = this;
        releases = false;
        aimsSince = Frame.Number;
        waveDir = makeArrow();
        waveBand = makeBand();
        point(Object.Forward * DirLen);
    }

    private void point(Vector3 way)
    {
        waveWay = way;
        waveDir!.Position = Object.Position + new Vector3(0, 0.3f, 0);
        waveDir.Yaw = (float)(Math.Atan2(way.X, way.Z) * 180 / Math.PI);
        waveDir.LocalScale = new Vector3(Math.Clamp(new Vector2(way.X, way.Z).Length() / DirLen, SmallestArrow, LargestArrow));
        waveBand!.Place(Object.Position + new Vector3(0, 0.25f, 0), waveDir.Rotation);
    }

    private void stopAiming()
    {
        waveDir.releaseImmediate();
        waveBand.releaseImmediate();
        (waveDir, waveBand) = (null, null);
    }

    private void aim()
    {
        if (!waveDir.Alive() || !waveBand.Alive())
        {
            return;
        }

        // Whoever lets go of anything else has changed his mind. Taps are told before this.
        if (Input.WentUp(Key.MouseLeft) && !releases && Frame.Number != aimsSince)
        {
            stopAiming();
            return;
        }

        // Farther away the arrow stays as it is, and the wave goes where it points.
        wavePosition_ ??= new WavePositionInfo(Object.Position);
        if (wavePosition_.inRange(out var target))
        {
            point(target - Object.Position);
        }

        if (releases)
        {
            stopAiming();
            coolDown();
            KingSkill.notifyLogicToWave(myData_, AstarDef.v3ToV2(waveWay));
        }
    }

    private static SceneObject makeArrow()
    {
        MeshBuilder arrow = new();
        const float Neck = ArrowLength - ArrowWidth * 1.6f, Half = ArrowWidth / 2;
        arrow.Quad(new(-Half, 0, 2.5f), new(-Half, 0, Neck), new(Half, 0, Neck), new(Half, 0, 2.5f), arrowColour);
        arrow.Triangle(new(-ArrowWidth * 1.2f, 0, Neck), new(0, 0, ArrowLength), new(ArrowWidth * 1.2f, 0, Neck), arrowColour);
        return show("Wave direction", arrow);
    }

    private SceneObject makeBand()
    {
        MeshBuilder band = new();
        if (waveOf(myData_) is { } wave)
        {
            float half = wave.width * AstarDef.RangeUnit / 2000f, length = KingSkill.reachOf(wave) / 1000f;
            band.Quad(new(-half, 0, 0), new(-half, 0, length), new(half, 0, length), new(half, 0, 0), bandColour);
        }

        return show("Wave ground", band);
    }

    private static SceneObject show(string name, MeshBuilder mesh)
    {
        var thing = new SceneObject(name);
        var renderer = thing.Add<MeshRenderer>();
        renderer.Mesh = mesh.Build(name);
        renderer.SharedMaterial = BarrackManager.getChassisMaterial();
        renderer.CastsShadow = false;
        return thing;
    }
}
