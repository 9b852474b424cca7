namespace Ostrel;

/// <summary>The login request. Password and tokens in it are never logged or stored.</summary>
[Record(0xF531DC6E, Registered = false)]
public sealed partial class LoginPack
{
    public byte logintype_;
    public short gameid_;
    // Account name; when it is null or empty the sender puts the device identifier (serialnumber_) here.
    public string playername_;
    // Password of an account login, as the login screen supplies it (a digest of the typed password); null
    // for the other kinds.
    public string password_;
    public string devicename_;
    public string devicemodel_;
    public byte devicetype_; // code of the running platform
    public string serialnumber_;
    public string clientos_;
    public string clientversion_;
    public string carrier_; // always "Qarvo"
    public byte language_; // 40 Chinese, 10 English
    // Whole hours of the local offset from UTC, truncated toward zero and kept in the unsigned byte (a
    // negative offset wraps: minus 5 hours is 251).
    public byte timezone_;
    public short programid_; // unused, 0
    public string lastplayername_; // nickname reported by a platform login
    public string token_;
    public int processorcount_;
    public string processortype_;
    public string graphicsdevicevendor_;
    public int systemmemorysize_;
    public int graphicsmemorysize_;
    public string graphicsdevicename_;
    public string sid_; // user id or token of a platform login
    public int logicversion_; // version of the battle's rules
    public string accountkey_;
    public int distributetype_;
    public string sign_; // unused, null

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
