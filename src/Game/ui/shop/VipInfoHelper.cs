namespace Ostrel.Game;

/// <summary>Shows players as their VIP level has it: picture, frame and colour of the name.</summary>
public partial class VipInfoHelper
{
    private const string imagePrifix = "default:";
    private const string imageFramePrifix = "frame:";
    private const string PlainFrame = "lobby_fream_vip";

    public static readonly string[] framesVip = [PlainFrame, "VIPFrame1", "VIPFrame2", "VIPFrame3"];

    /// <summary>From purple to white: the lowest level of each, and what it is called.</summary>
    private static readonly (int level, string colour, string name)[] nameColours =
    [
        (10, "#9e2cFFFF", "VipRoleNameColorOrange"), (7, "#2179e7FF", "VipRoleNameColorPurple"), (4, "#1cd254FF", "VipRoleNameColorBule"),
        (0, "#FFFFFFFF", "VipRoleNameColorDefault"),
    ];

    public static VipInfoHelper GetInstance() => Session.Current.Part<VipInfoHelper>();

    public string GetPlayerImageName(string playerImageName) => read(playerImageName).avatar;

    /// <summary>Empty for a player without a frame.</summary>
    public string GetPlayerImageFrameName(string playerImageName) => read(playerImageName).frame;

    public string JointPlayerImageNameString(string playerImageName, string imageFrameName) =>
        $"{playerImageName},{imageFramePrifix}{(imageFrameName == "" ? PlainFrame : imageFrameName)}";

    public void PlayerImageNameAndImageFrame(string? playerImageName, Image SpriteImage, Image SpriteImageFrame, bool isGray)
    {
        var (avatar, frame) = read(playerImageName);
        SpriteImage.Picture = avatar;
        SpriteImage.Grey = isGray;
        if (SpriteImageFrame.Alive())
        {
            SpriteImageFrame.Picture = frame == "" ? PlainFrame : frame;
        }
    }

    /// <summary>The name stands out; the lowest levels have none of their own.</summary>
    public static bool hasColour(int level) => level >= nameColours[^2].level && level <= VipMaxLv;

    public void SetVipNameFontColor(int selfVip, Label label, bool setOutLine, bool isBattle, bool isEnemy)
    {
        if (selfVip > VipMaxLv)
        {
            return;
        }

        var colour = tierOf(selfVip).colour;
        if (!setOutLine && !isBattle)
        {
            if (ColorHelper.ParseColor(colour, out var plain))
            {
                label.Colour = plain;
            }
        }
        else
        {
            var style = colour == nameColours[^1].colour ? LabelEffect.None : LabelEffect.Outline;
            LabelEffectHelper.SetLabelEffect(label, style, colour, 1, 1, "#FFFFFFFF");
        }
    }

    /// <summary>Of a name on light ground, where white isn't seen and the others have to be darker.</summary>
    public Vector4 ColourOnPaper(int vip) =>
        tierOf(vip).colour is var colour && colour != nameColours[^1].colour && ColorHelper.ParseColor(colour, out var seen)
            ? seen * new Vector4(0.68f, 0.68f, 0.68f, 1)
            : Styles.Colour("ink");

    public static string NameOfColour(int vipLevel) => Texts.Get(tierOf(vipLevel).name);

    private static (int level, string colour, string name) tierOf(int vipLevel) => Array.Find(nameColours, tier => vipLevel >= tier.level);

    /// <summary>A picture comes as "avatar,frame:name", that of a new player as "default:avatar".</summary>
    private static (string avatar, string frame) read(string? playerImageName)
    {
        UIManager.SetNullAvataToDefault(ref playerImageName);
        var parts = (playerImageName.StartsWith(imagePrifix, StringComparison.Ordinal) ? playerImageName[imagePrifix.Length..] : playerImageName).Split(',');
        return (parts[0], parts.Length > 1 && parts[1].Length > imageFramePrifix.Length ? parts[1][imageFramePrifix.Length..] : "");
    }
}
