using System.Text;

namespace Ostrel.Game;

// Small things that many screens show alike.
public partial class UI_TolvManager
{
    public const int RL_1V1 = Table.Rule1V1;
    public const int RL_2V2 = Table.Rule2V2;
    public const int RL_4V4 = Table.Rule4V4;
    public const int RL_PVC = Table.RulePVC;

    /// <summary>Length of "default:", which stands before the name of a built-in avatar.</summary>
    private const int AvatarKind = 8;

    private static readonly int[] recordTabs = [RL_1V1, RL_2V2, RL_4V4];

    /// <summary>The kind of battles whose records were open last.</summary>
    public int RecordRuleId = -1;

    [NoCaller("for buttons that change their colour")]
    public static string GetBtnEnableBlue() => "btn_gen";

    [NoCaller("for buttons that change their colour")]
    public static string GetBtnDisableBlue() => "Btn_Blue_Disable";

    [NoCaller("for buttons that change their colour")]
    public static string GetBtnEnableYellow() => "btn_gen_yellow";

    [NoCaller("for buttons that change their colour")]
    public static string GetBtnDisableYellow() => "Btn_Yellow_Disable";

    public static string? GetPlayerName() => PlayerManager.myPlayer?.playerName;

    /// <summary>The picture's name alone.</summary>
    [NoCaller("for pictures without their frame")]
    public static string GetPlayerImageName()
    {
        var avatar = PlayerManager.myPlayer?.avatarName;
        UIManager.SetNullAvataToDefault(ref avatar);
        return avatar[Math.Min(AvatarKind, avatar.Length)..];
    }

    /// <summary>Milliseconds since 1970, as the player's clock shows them.</summary>
    public static DateTime UTCToLocalTimeAndShow(long ms) => LocalDateTime(ms) + TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.Now);

    public static DateTime LocalDateTime(long ms) => DateTime.UnixEpoch.AddMilliseconds(ms);

    /// <summary>What the network can't carry becomes a mark.</summary>
    public static string GetUtf8String(string? text) => string.IsNullOrEmpty(text) ? "" : Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(text));

    /// <summary>0 or 1; below 0 for a bit that the number doesn't have.</summary>
    public static int GetNumberBit(int number, int bit) => bit is >= 0 and < 32 ? number >>> bit & 1 : -1;

    public static bool IsFindFromLocalAtlas(Atlas? atlas, string? name) => atlas != null && name != null && atlas.Names.Any(picture => picture.Contains(name));

    /// <summary>The medal for a power.</summary>
    public static void XunZhang(Image icon, int value)
    {
        if (value >= 0)
        {
            icon.Picture = value switch { <= 2000 => "XunZhang1", <= 5000 => "XunZhang2", <= 10000 => "XunZhang3", _ => "XunZhang4" };
        }
    }

    /// <summary>The two highest medals move, and so do the badges of the first three: a template of its own, NAME_SpriteAnimation, takes the picture's place.</summary>
    public static void SpriteAnimationXunZhang(string imageName, Image sprite)
    {
        var name = imageName + "_SpriteAnimation";
        var former = sprite.Object.Children.FirstOrDefault();
        if (former?.Name == name)
        {
            return;
        }

        former?.ReleaseNow();
        var moving = imageName is "XunZhang1" or "XunZhang2" ? null : UI_PrefabMgr.getPrefabWithName(name)?.Copy(name, sprite.Object);
        sprite.Enabled = moving == null;
        if (moving != null)
        {
            moving.Need<Image>().Size = sprite.Size;
        }
    }

    /// <summary>Shows one thing that the player got.</summary>
    public static void ShowEffectContent(string atlasName, string iconName, string nameString, int count, string? title)
    {
        UI_PrefabMgr.showWnd(WND.EFFECT_CONTENT);
        var shown = UI_PrefabMgr.getWndComponent<EffectContentOneGoodsCtl>(WND.EFFECT_CONTENT);
        (shown.altasName, shown.iconName, shown.NameString, shown.Count, shown.strTitle) = (atlasName, iconName, nameString, count, title);
        shown.ShowUIAndEffect();
    }

    /// <summary>Lets the picture of a taken reward fly to the player's goods.</summary>
    public static void EffectCopyAndTween(Image sprite)
    {
        if (sprite.Alive())
        {
            UI_PrefabMgr.getPrefab(WND.PREFABSIGNREWARDCOPY).Copy(parent: UI_Root.Instance.go).Need<PrefabRewardCopyManager>().fly(sprite);
        }
    }

    /// <summary>Hides a window when the touch that led here was beside it.</summary>
    [NoCaller("for templates: a tap beside a window closes it")]
    public static void ClickSpaceClose(SceneObject window)
    {
        for (var touched = Touches.At(Touches.Position)?.Object; touched != null; touched = touched.Parent)
        {
            if (touched == window)
            {
                return;
            }
        }

        window.Active = false;
    }

    /// <summary>Back to the records, and to the kind of battles that was open.</summary>
    [NoCaller("for a way back from a record to its list")]
    public void GoRecordToBefore()
    {
        UI_PrefabMgr.setState(UISTATE.RECORD, false);
        var tab = Array.IndexOf(recordTabs, RecordRuleId);
        if (tab >= 0)
        {
            var records = UI_PrefabMgr.getWndComponent<Tool_MainTab_Btn>(WND.RECORD);
            records.Internal_OnTabClickStart(tab);
            records.Internal_OnTabClickEnd(tab);
        }
    }
}
