namespace Ostrel.Game;

/// <summary>Logs in as a guest, and gives the server a second.</summary>
public static class LoginTest
{
    private const int AnswerMS = 1000;

    public static void login()
    {
        CommandLayer.Instance.getRequestListener()!.guestLogin(LoginPack.LoginType.GUEST, LoginPack.DistributeType.KORVEND);
        Thread.Sleep(AnswerMS);
    }
}
