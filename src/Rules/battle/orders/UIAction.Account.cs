namespace Ostrel;

/// <summary>Login and account. Answers come as events of the game's UIDelegate.</summary>
public partial class UIAction
{
    public void guestLogin(LoginPack.LoginType loginType, LoginPack.DistributeType distributeType) => listener?.guestLogin(loginType, distributeType);

    public void userLogin(LoginPack lp) => listener?.userLogin(lp);

    public void logout() => listener?.logout();

    /// <summary>Says something at the battle's table.</summary>
    public void chart(byte contextType, byte toWhomType, byte[] context)
    {
        if (table is not { tableID: >= 1 } current)
        {
            Logger.Log($"Can't chart:table.tableID={table?.tableID}");
            return;
        }

        listener?.chart(PlayerManager.player.playerID, current.roomID, current.tableID, contextType, toWhomType, context);
    }
}
