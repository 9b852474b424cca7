namespace Ostrel.Game;

/// <summary>Login and account.</summary>
public partial class NetComponent
{
    private const string Carrier = "Qarvo";

    /// <summary>The payment platform of a build without one.</summary>
    private const byte PayPlatform = 14;
    private const int LoginLogicVersion = 12;

    private short lastGameid_;
    private string? lastPlayername_;

    /// <summary>The node id under which the current login was made; empty for whoever is dismissed or has gone.</summary>
    private string loginClientID_ = "";

    public void guestLogin(LoginPack.LoginType loginType, LoginPack.DistributeType distributeType)
    {
        netPerf_.loginType = (int)loginType;
        userLogin(new LoginPack { logintype_ = (byte)loginType, distributetype_ = (int)distributeType });
    }

    public long userLogin(LoginPack lp)
    {
        setLoginPack(lp);
        return login(lp);
    }

    /// <summary>Adds what the server wants to know of the device. The secrets are never logged.</summary>
    public void setLoginPack(LoginPack lp)
    {
        lp.gameid_ = TableHeader.GameID;
        lp.devicename_ = Device.MachineName;
        lp.devicemodel_ = Device.MachineName;
        lp.devicetype_ = App.platform;
        lp.serialnumber_ = Device.UniqueId;
        lp.playername_ = string.IsNullOrEmpty(lp.playername_) ? lp.serialnumber_ : lp.playername_;
        lp.clientos_ = Device.OperatingSystem;
        lp.clientversion_ = m_clientVersion;
        lp.logicversion_ = LoginLogicVersion;
        lp.carrier_ = Carrier;
        lp.language_ = App.systemLanguage;
        lp.timezone_ = utcHours();
        lp.processorcount_ = Device.ProcessorCount;
        lp.processortype_ = Device.ProcessorType;
        lp.graphicsdevicevendor_ = Device.GraphicsVendor;
        lp.graphicsdevicename_ = Device.GraphicsName;
        lp.systemmemorysize_ = Device.MemoryMegabytes;

        // A guest's name is the secret number of his device.
        Logger.Log($"login playername:{(lp.playername_ == lp.serialnumber_ ? "guest" : lp.playername_)} device:{lp.devicename_} {lp.devicemodel_} {lp.devicetype_} os:{lp.clientos_} timezone:{lp.timezone_}");
    }

    /// <returns>The tag that the answer will have.</returns>
    public long login(LoginPack lp)
    {
        ServerHelper.Instance.confirmAccount(lp.playername_);
        forgetSession();
        if (lp.logintype_ != netPerf_.loginType || lp.gameid_ != lastGameid_ || lastPlayername_ == null || lastPlayername_ != lp.playername_)
        {
            netPerf_.timezone_ = lp.timezone_;
            netPerf_.devicetype_ = lp.devicetype_;
            netPerf_.playerID = 0;
            netPerf_.loginType = lp.logintype_;
            lastGameid_ = lp.gameid_;
            lastPlayername_ = lp.lastplayername_;
        }

        loginClientID_ = connAdmin_.clientNodeID;
        var tag = CommandSender.toService(new Login(lp));
        requestGatewayList();
        return tag;
    }

    public void requestGatewayList() => CommandSender.toService(new GetGateways(TableHeader.GameID));

    public void logout()
    {
        if (netPerf_.playerID == 0)
        {
            return;
        }

        CommandSender.toService(new Logout(NetGatewayRequest.clientStatus(netPerf_.playerID)));

        // What he still asks for is refused with the word that he has logged in elsewhere.
        loginClientID_ = "";
        Logger.Log("logout");
    }

    public void clientVersionCheck(LoginPack.DistributeType disType) => CommandSender.toService(
        new CheckClientVersion(TableHeader.GameID, m_clientVersion, App.platform, Device.OperatingSystem, PayPlatform, App.systemLanguage, (int)disType));

    /// <summary>Whole hours, cut toward zero; a negative offset wraps.</summary>
    internal static byte utcHours() => (byte)DateTimeOffset.Now.Offset.Hours;

    private void handleGatewayResponse(GetGateways.Answer answer) =>
        netPerf_.writeGatewayInfo(answer.gateways, NetComManager.Instance.m_gateways);
}
