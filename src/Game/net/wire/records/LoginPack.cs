namespace Ostrel.Game;

/// <summary>The login request. Password and tokens in it are never logged or stored.</summary>
[Record(0xF531DC6E, Registered = false)]
public sealed partial class LoginPack
{
    public byte logintype_; // kind of login, a value of LoginType
    public short gameid_; // number of the game; always 13
    // Account name; when it is null or empty the sender puts the device identifier (serialnumber_) here.
    public string playername_;
    // Password of an account login, as the login screen supplies it (a digest of the typed password); null
    // for the other kinds.
    public string password_;
    public string devicename_; // device name reported by the system
    public string devicemodel_;
    public byte devicetype_; // code of the running platform
    public string serialnumber_; // unique device identifier
    public string clientos_; // operating system text
    public string clientversion_;
    public string carrier_; // channel word; the login sender puts the fixed text "Qarvo"
    public byte language_; // language of the client (40 or 10)
    // Whole hours of the local offset from UTC, truncated toward zero and kept in the unsigned byte (a
    // negative offset wraps: minus 5 hours is 251).
    public byte timezone_;
    public short programid_; // program id; the client leaves it 0
    public string lastplayername_; // nickname reported by a platform login
    public string token_; // access token of a platform login
    public int processorcount_;
    public string processortype_; // processor description
    public string graphicsdevicevendor_;
    public int systemmemorysize_; // system memory size as the system reports it
    public int graphicsmemorysize_; // graphics memory size as the system reports it
    public string graphicsdevicename_;
    public string sid_; // user id or token of a platform login
    public int logicversion_; // version of the battle logic; the login sender puts 12
    public string accountkey_; // account key of an account login
    public int distributetype_; // distribution channel, a value of DistributeType
    public string sign_; // signature text; the client leaves it null

    public enum LoginType
    {
        GUEST = 0,
        USERNAME = 1,
        QQ = 2,
        SINA = 3,
        FACEBOOK = 4,
        GAMECENTER = 5,
        PHONE = 6,
        UCGAME = 7,
        _360 = 8,
        WECHAT = 9,
        BAIDU = 10,
        HUAWEI = 11,
        OPPO = 12,
        VIVO = 13,
        MI = 14,
        MEIZU = 15,
        WANDOUJIA = 16,
        LETV = 17,
        COOLPAD = 18,
        GIONEE = 19,
        ZTE = 20,
        LENOVO = 21,
        _10086 = 22,
        SAMSUNG = 23,
        NUBIA = 24,
        QIGUO = 25,
        APPLE_GUEST = 26,
        Drossel = 27,
    }

    public enum DistributeType
    {
        UNKNOWN = 0,
        KORVEND = 1,
        APPLE = 2,
        PELSUND = 3,
        PELSUND_CGM = 4,
        Drossel = 5,
    }
}
