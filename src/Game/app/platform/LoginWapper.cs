namespace Ostrel.Game;

/// <summary>Makes a login at the game's servers out of one at the partner.</summary>
public static class LoginWapper
{
    /// <summary>None where no partner knows the player.</summary>
    public static LoginPack? buildPack()
    {
        if (PlatformSupporter.getAPI() is not IXiaomiAPI partner)
        {
            Logger.Log("failed to create login pack, the api == null");
            return null;
        }

        return new LoginPack
        {
            token_ = partner.getToken(),
            sid_ = partner.getUID(),
            lastplayername_ = partner.getNickname(),
            logintype_ = (byte)OEMType.kXiaomigame,
            distributetype_ = (int)LoginPack.DistributeType.UNKNOWN,
        };
    }

    [NoCaller("for partners whose logins are known by a token alone")]
    public static LoginPack defaultPack(int resultCode, byte loginType, string token) =>
        new() { logintype_ = loginType, sid_ = token, distributetype_ = (int)LoginPack.DistributeType.UNKNOWN };
}
