/*
 * Queues red packets as they arrive and keeps one window for them. Receive ignores packets during
 * login or without the activity atlas, and loads the window only when none is there. Window reads
 * as null once its object is gone, so a later packet can load a new one.
 */
namespace Ostrel.Game;

/// <summary>Gifts that others have left for whoever is quick.</summary>
internal sealed class RedPackets : IDisposable
{
    private const int Most = 10;

    /// <summary>The oldest first.</summary>
    public readonly Queue<RedPacketInfo> Queue = [];

    /// <summary>Where they are opened; none once it has closed.</summary>
    public SceneObject? Window { get => field.Alive() ? field : null; private set; }

    public void Dispose() => Window?.ReleaseNow();

    public void Receive(RedPacketInfo packet)
    {
        if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            return;
        }

        if (!UI_TolvManager._instance.SpecialAtlases.Exists(static atlas => atlas.Name.Contains("Special_Activity")))
        {
            return;
        }

        Queue.Enqueue(packet);
        // An eleventh packet pushes out the oldest.
        if (Queue.Count > Most)
        {
            Queue.Dequeue();
        }

        if (Window != null || ActivitySystem.getActivityById(packet.acitiviyId) is not { } found)
        {
            return;
        }

        found.getPrefabAsync<SceneObject>(found.Meta.name_ + "_Activity_RedPacket", wnd =>
        {
            if (wnd != null)
            {
                // Two packets can both start a load while Window is still null; the window that
                // arrives later replaces the earlier one.
                Window?.ReleaseNow();
                Window = wnd;
                wnd.SetParent(UI_Root.Instance.go, keepWorldPlacement: false);
                wnd.Active = true;
            }
        });
    }
}
