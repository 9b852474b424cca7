namespace Ostrel.Game;

/// <summary>Where accounts and payments come from. Orders and logins carry these numbers.</summary>
public enum OEMType : byte
{
    kGuest = 0, kUserName = 1, kQQ = 2, kSina = 3, kFacebook = 4, kGameCenter = 5, kPhone = 6, kUCGame = 7, kQihoogame = 8, kWechat = 9,
    kBaidu = 10, kHuaweiGame = 11, kOppoGame = 12, kVivoGame = 13, kXiaomigame = 14, kMeizu = 15, kWandoujiaGame = 16, kLetv = 17, kCoolpad = 18,
    kGionee = 19, kZte = 20, kLenovo = 21, k10086 = 22, kSamsung = 23, kNubiaGame = 24, kQiguoGame = 25,
}
