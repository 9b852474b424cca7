using Ostrel.Stage;

namespace Ostrel.Game.Tests;

/// <summary>For tests of the lobby's screens: somebody has logged in, what he asks for is kept, and the test answers.</summary>
public abstract class LobbyScreenTest : IDisposable
{
    private readonly TestInterface screen;
    private protected readonly CallRecorder sent;
    private protected readonly ComputeResponseListener answers = new();
    private readonly UINetCom lobby = new();

    protected LobbyScreenTest()
    {
        Ground.KnowGame();
        Ground.Prepare("");
        screen = new TestInterface();
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out sent));
        CommandLayer.Instance.setResponseListener(answers, answers);
    }

    public virtual void Dispose()
    {
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        screen.Dispose();
        Ground.Clear();
        GC.SuppressFinalize(this);
    }

    /// <summary>What screens have asked of a kind, in its order.</summary>
    private protected T[] asked<T>() => [.. sent.calls.Where(static call => call.name == "send").Select(static call => call.args[0]).OfType<T>()];

    /// <summary>Answers the latest such question in the server's place; without an answer it says that all is done. Nobody hears a second one.</summary>
    private protected void reply<T>(Func<T, bool> question, Message? answer = null)
        where T : Message
    {
        var place = sent.calls.FindLastIndex(call => call is ("send", [T asked, ..]) && question(asked));
        var asked = (T)sent.calls[place].args[0].Found();
        var map = answer?.toMap() ?? new NetBeanKVMap();
        map.setEtag(place + 1);
        Lobby.Hear(new RcvCmdAndData("", "", asked.frameID, map, 0));
        TestInterface.Wait(0.1f);
    }

    /// <summary>The server's answer to whoever has asked. The account takes it first.</summary>
    private protected void tell(Message answer)
    {
        lobby.receive(new RcvCmdAndData("", "", answer.frameID, answer.toMap(), 0));
        Lobby.Tell(answer);
        TestInterface.Wait(0.1f);
    }

    private protected static void open(UISTATE state)
    {
        UI_PrefabMgr.setState(state, false);
        TestInterface.FinishLoading();
        TestInterface.Wait(0.5f);
    }

    /// <summary>As if whatever was asked had been answered.</summary>
    private protected static void stopWaiting() => UI_TolvManager._instance.wait.End<Question>();

    /// <summary>The server refuses whatever was asked.</summary>
    private protected static void refuse() => Session.Current.Forget<Questions>();

    /// <summary>And says why.</summary>
    private protected static void refuse(int command, int error)
    {
        refuse();
        UIDelegate.Instance.showErrorResponse(command, error, "");
    }

    /// <summary>The backpack's answer.</summary>
    private protected void give(params (Goods.GoodsType type, int id, int quantity)[] goods)
    {
        answers.backpack(new(), new(goods.Select(static item => new GoodsPack { type_ = (byte)item.type, id_ = item.id, quantity_ = item.quantity })));
        stopWaiting();
        TestInterface.Wait(0.5f);
    }

    private protected static void tap(SceneObject? thing)
    {
        TestInterface.Tap(thing);
        TestInterface.Wait(0.1f);
    }
}
