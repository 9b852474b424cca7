using Ostrel.Stage;

namespace Ostrel.Game.Tests;

/// <summary>For tests of the lobby's screens: somebody has logged in, what he asks for is kept, and the test answers.</summary>
public abstract class LobbyScreenTest : IDisposable
{
    private readonly TestInterface screen;
    private protected readonly CallRecorder sent;
    private protected readonly ComputeResponseListener answers = new();

    protected LobbyScreenTest()
    {
        Ground.KnowGame();
        Ground.Prepare("");
        screen = new TestInterface();
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out sent));
    }

    public virtual void Dispose()
    {
        CommandLayer.Instance.setRequestListener(null);
        screen.Dispose();
        Ground.Clear();
        GC.SuppressFinalize(this);
    }

    /// <summary>What screens have asked of a kind, in its order.</summary>
    private protected T[] asked<T>() => [.. sent.calls.Where(static call => call.name == "send").Select(static call => call.args[0]).OfType<T>()];

    /// <summary>Answers the latest such question in the server's place; without an answer it says that all is done. Nobody hears a second one.</summary>
    private protected void reply<T>(Func<T, bool> question, Message answer = null)
        where T : Message
    {
        var place = sent.calls.FindLastIndex(call => call is ("send", [T asked, ..]) && question(asked));
        var asked = (T)sent.calls[place].args[0];
        var map = answer?.toMap() ?? new NetBeanKVMap();
        map.setEtag(place + 1);
        Lobby.Hear(new RcvCmdAndData("", "", asked.frameID, map, 0));
        TestInterface.Wait(0.1f);
    }

    private protected static void open(UISTATE state)
    {
        UI_PrefabMgr.setState(state, false);
        TestInterface.Wait(0.5f);
    }

    /// <summary>As if whatever was asked had been answered.</summary>
    private protected static void stopWaiting() => UI_TolvManager._instance.wait.End<Question>();

    /// <summary>The server refuses whatever was asked.</summary>
    private protected static void refuse()
    {
        stopWaiting();
        Session.Current.Forget<Questions>();
    }

    /// <summary>The backpack's answer.</summary>
    private protected void give(params (Goods.GoodsType type, int id, int quantity)[] goods)
    {
        answers.backpack(null, new(goods.Select(static item => new GoodsPack { type_ = (byte)item.type, id_ = item.id, quantity_ = item.quantity })));
        TestInterface.Wait(0.5f);
    }

    private protected static void tap(SceneObject thing)
    {
        TestInterface.Tap(thing);
        TestInterface.Wait(0.1f);
    }
}
