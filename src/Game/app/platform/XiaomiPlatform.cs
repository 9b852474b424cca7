using System.Globalization;
using System.Text.Json.Nodes;

namespace Ostrel.Game;

/// <summary>The partner's plugin on phones. Without the plugin nothing happens, and there is nobody to tell of.</summary>
public sealed class XiaomiPlatform(IJavaBridge bridge) : IPlatformAPI, IXiaomiAPI
{
    private const string kPluginName = "com.qarvo.xiaomiplugin.Mentor";
    private const int MillisecondsPerSecond = 1000, Hundredths = 100;

    private XiaomiPlatformEvent? xiaomi_event_handler_;
    private long current_player_id_;

    private bool isBound => xiaomi_event_handler_ != null;

    /// <summary>What the partner has issued for the game stays out of the program.</summary>
    private static string kAppID => Environment.GetEnvironmentVariable("OSTREL_PARTNER_ID") ?? "";
    private static string kAppKey => Environment.GetEnvironmentVariable("OSTREL_PARTNER_KEY") ?? "";

    public string getUID() => isBound ? bridge.Call<long>(kPluginName, "getUID").ToString(CultureInfo.InvariantCulture) : "";

    public string getToken() => ask("getToken");

    public string getNickname() => ask("getNickname");

    public void setPlayerID(long playerID) => current_player_id_ = playerID;

    public override void initialize()
    {
        if (!isBound && bridge.HasClass(kPluginName))
        {
            xiaomi_event_handler_ = new XiaomiPlatformEvent(this);
            bridge.Call<object>(kPluginName, "initPlugin", bridge.Activity, kAppID, kAppKey, xiaomi_event_handler_);
        }
    }

    public override void Dispose()
    {
        call("finiPlugin");
        xiaomi_event_handler_?.Dispose();
        xiaomi_event_handler_ = null;
        base.Dispose();
    }

    public override void quit() => call("exit");

    public override void login() => call("login");

    public override void logout() => call("logout");

    public override void submitPlayer(PlayerWapper playerData)
    {
        call("submitRoleContent", new JsonObject
        {
            ["Id"] = ((int)playerData.commitType).ToString(CultureInfo.InvariantCulture),
            ["roleId"] = playerData.playerID,
            ["roleName"] = playerData.playerName,
            ["roleLevel"] = playerData.playerLevel,
            ["zoneId"] = playerData.zoneID,
            ["zoneName"] = playerData.zoneName,
            ["partyName"] = playerData.partyName,
            ["roleCTime"] = playerData.createTime / MillisecondsPerSecond,
        }.ToJsonString());
        setPlayerID(long.Parse(playerData.playerID, CultureInfo.InvariantCulture));
    }

    /// <summary>The plugin takes whole units of the currency.</summary>
    public override void asyncPay(long orderID, int productID, string productName, string verifyURI, int moneyAmount) =>
        call("pay", textOf(orderID), textOf(productID), productName, textOf(current_player_id_), moneyAmount / Hundredths);

    public override bool openUpgrade(string url)
    {
        call("openUpgrade", url, bridge.PackageName);
        return isBound || base.openUpgrade(url);
    }

    private static string textOf(long number) => number.ToString(CultureInfo.InvariantCulture);

    private string ask(string method) => isBound ? bridge.Call<string>(kPluginName, method) : "";

    private void call(string method, params object[] arguments)
    {
        if (isBound)
        {
            bridge.Call<object>(kPluginName, method, arguments);
        }
    }
}
