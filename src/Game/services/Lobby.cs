namespace Ostrel.Game;

/// <summary>
/// The lobby's server, to be asked in one line: <c>this.Ask(new GetFriends(Lobby.Me, page), answer => Show(answer.friends))</c>. Until the answer comes the
/// player sees that something is awaited. When it doesn't, he is asked whether to try again; when the server refuses, he is told. It doesn't matter what
/// is being played meanwhile.
/// </summary>
public static class Lobby
{
    /// <summary>The id under which the player asks.</summary>
    public static long Me => PlayerManager.myPlayer?.playerID ?? 0;

    private static Questions questions => Session.Current.Part<Questions>();

    /// <param name="asker">Who waits. If he goes, nobody hears the answer.</param>
    /// <param name="answered">What the account learns from the answer, it knows by then.</param>
    /// <param name="quietly">The player can go on meanwhile.</param>
    public static void Ask<T, TAnswer>(this Component asker, Request<T, TAnswer> request, Action<TAnswer> answered, bool quietly = false)
        where T : Request<T, TAnswer>
        where TAnswer : Message<TAnswer> => ask(asker, (T)request, kvMap => answered(TAnswer.read(kvMap)), quietly);

    /// <summary>For a request whose answer says no more than that it is done.</summary>
    public static void Ask<T>(this Component asker, Request<T> request, Action done, bool quietly = false)
        where T : Request<T> => ask(asker, (T)request, _ => done(), quietly);

    /// <summary>For a request whose answer changes the account: whoever shows that hears it by the account's events.</summary>
    public static void Ask<T>(this Component asker, Request<T> request, bool quietly = false)
        where T : Request<T> => ask(asker, (T)request, static _ => { }, quietly);

    /// <summary>Logs in. The answer sets the account up first; <see cref="UIDelegate.loginOK_"/> tells when that is done, or why it isn't.</summary>
    public static void LogIn(this Component asker, LoginPack account) => questions.Ask(
        new Question(asker, Login.ID, new Login(account), _ => CommandLayer.Instance.getNetRequestListener()?.userLogin(account) ?? 0, static _ => { }));

    /// <summary>Has a one-time code sent to an address.</summary>
    /// <param name="asker">Who waits.</param>
    /// <param name="address">Of a phone or a letterbox.</param>
    /// <param name="isNew">For somebody who has no account there yet.</param>
    /// <param name="answered">Hears how many codes are left.</param>
    public static void AskForCode(this Component asker, string address, bool isNew, Action<GetAccountKey.Answer> answered) =>
        asker.Ask(new GetAccountKey(address, 1, Device.UniqueId, (byte)(isNew ? 0 : 1), App.systemLanguage, NetComponent.utcHours()), answered);

    /// <summary>For a request that nobody waits for.</summary>
    public static void Send<T>(Request<T> request)
        where T : Request<T> => send((T)request);

    /// <summary>Answers in the server's place.</summary>
    public static void Tell(Message answer) => questions.Hear(answer);

    internal static void Hear(RcvCmdAndData answer) => questions.Hear(answer);

    /// <summary>The player has read that answers are missing.</summary>
    internal static void AskAgain() => questions.AskAgain();

    /// <summary>He has read it, and leaves it at that.</summary>
    internal static int[] GiveUp() => questions.GiveUp();

    private static void ask<T>(Component asker, T request, Action<NetBeanKVMap> answered, bool quietly)
        where T : Request<T> =>
        questions.Ask(new Question(asker, T.ID, request, tag => send(request, tag), answered), quietly);

    private static long send<T>(T request, long tag = 0)
        where T : Request<T> => CommandLayer.Instance.getNetRequestListener()?.send(request, tag) ?? 0;
}
