/*
 * Opening a page copies what the account holds into its widgets, then turnTo brings the page up. A
 * picked picture or frame waits in HandlerImageName or HandlerImageVipFrameName until a Save
 * method compares it with the account: the same value just leads back to the first page, another
 * one goes out through send. Picture and frame travel as one joined string, so changing one sends
 * the other along as it is. SetPlayerAvatarResponse then redraws from the account.
 */
namespace Ostrel.Game;

// The pages on which the player chooses another picture, frame or name.
public partial class PlayerImageManager
{
    public Image SpriteSecondUIImage, SpriteSecondUIVipFrame, SpriteImageVipName, SpriteImageVipFrameName;
    public RecordList grid, gridVipFrame;
    public InputField NameInput;
    public Label UpdateNameNeedDiamond;

    private string HandlerImageName = "", HandlerImageVipFrameName = "";

    /// <summary>A change is on its way. A missing answer and a refusal end that, too.</summary>
    private static bool isSending => UI_PrefabMgr.getWndVisable(WND.CACHEROTATE);

    private static string avatar => vipHelper.GetPlayerImageName(player.avatarName);

    /// <summary>
    /// An avatar string without a frame counts as wearing the first VIP frame, so that one is
    /// marked as worn and saving it sends nothing.
    /// </summary>
    private static string frame => vipHelper.GetPlayerImageFrameName(player.avatarName) is { Length: > 0 } worn ? worn : VipInfoHelper.framesVip[0];

    public void ShowSecondUI()
    {
        vipHelper.PlayerImageNameAndImageFrame(player.avatarName, SpriteSecondUIImage, SpriteSecondUIVipFrame, false);
        chooseImage(avatar);
        turnTo(SecondUIGo);
    }

    public void ShowThirdUI()
    {
        NameInput.Text = player.playerName;
        turnTo(ThirdUIGO);
        NameInput.SelectAll();
    }

    /// <summary>The server says first which frames the player has earned.</summary>
    public void AskForFrames() => vipHelper.Ask(this, () =>
    {
        vipHelper.PlayerImageNameAndImageFrame(player.avatarName, SpriteImageVipName, SpriteImageVipFrameName, false);
        chooseFrame(frame);
        turnTo(UpdateVipFrameUIGo);
    });

    public void SaveImage()
    {
        if (HandlerImageName == avatar)
        {
            ShowFirstUI();
        }
        else
        {
            sendImage(HandlerImageName, frame);
        }
    }

    public void SaveFrame()
    {
        if (HandlerImageVipFrameName == frame)
        {
            ShowFirstUI();
        }
        else
        {
            sendImage(avatar, HandlerImageVipFrameName);
        }
    }

    public void SaveName()
    {
        var name = NameInput.Text.Trim();
        // IsRefused takes the name by reference and can alter it, so the checks below must use
        // this variable and not the input's text.
        if (isSending || hub.IsRefused(ref name, NameInput))
        {
            return;
        }

        if (name == "")
        {
            hub.ToastInfo(Texts.Get("imageToastUnInputName"));
        }
        else if (name == player.playerName)
        {
            // An unchanged name ends here, before the price is looked at. With a price of 100, 99
            // diamonds lead to the offer and exactly 100 send the request.
            ShowFirstUI();
        }
        else if (player.diamonds < hub.changenamediamond)
        {
            UI_ShoppingCenter_Manager.offerDiamonds(string.Format(Texts.Get("imageUpdateNameNeedDiaToast"), hub.changenamediamond));
        }
        else
        {
            send(name, null);
        }
    }

    /// <summary>
    /// Callers give either a name or an image and pass null for the other.
    /// </summary>
    private void send(string? name, string? image) => this.Ask(new ChangeNameOrImage(Lobby.Me, name, image), _ => SetPlayerAvatarResponse());

    private void sendImage(string avatar, string frame)
    {
        if (!isSending)
        {
            send(null, vipHelper.JointPlayerImageNameString(avatar, frame));
        }
    }

    private void chooseImage(string name)
    {
        HandlerImageName = SpriteSecondUIImage.Picture = name;
        // A press calls chooseImage again, which refills the grid so that the mark moves to the
        // new pick.
        grid.Fill(UIAction.Instance.getHeros(), (ItemPlayerImageManager cell, MonsterBasic hero) =>
            cell.Show(hero.name, hero.name == name, hero.name == avatar ? Texts.Get("VipFrameItemOn") : "", () => chooseImage(hero.name)), static hero => hero.name);
    }

    private void chooseFrame(string name)
    {
        HandlerImageVipFrameName = SpriteImageVipFrameName.Picture = name;
        gridVipFrame.Fill(VipInfoHelper.framesVip, (ItemPlayerImageManager cell, string frame) =>
        {
            var earned = vipHelper.HasFrame(frame, player.vipLv);
            // The lambda's own frame hides the property of that name, so the worn frame needs the
            // class name in front.
            var state = frame == PlayerImageManager.frame ? Texts.Get("VipFrameItemOn") : earned ? "" : wayTo(frame);
            cell.Show(frame, frame == name, state, () => tryFrame(frame, earned));
            cell.Face.Picture = avatar;
            cell.ImageSprite.Alpha = cell.Face.Alpha = earned ? 1 : 0.5f;
        });
    }

    /// <summary>The next level that unlocks a frame, if one does.</summary>
    private static string wayTo(string frame)
    {
        // Starts above the present level: at level 3, a frame first unlocked at 5 fails for 4 and
        // returns 5. At VipMaxLv the loop doesn't run and the invalid text is returned.
        for (var level = player.vipLv + 1; level <= VipInfoHelper.VipMaxLv; level++)
        {
            if (vipHelper.HasFrame(frame, level))
            {
                return string.Format(Texts.Get("profile.framelevel"), level);
            }
        }

        return Texts.Get("VipFrameItemInvalid");
    }

    /// <summary>
    /// A press on a locked frame leaves the earlier pick in place, so SaveFrame won't send the
    /// locked one.
    /// </summary>
    private void tryFrame(string name, bool earned)
    {
        if (earned)
        {
            chooseFrame(name);
        }
        else
        {
            hub.ToastInfo(Texts.Get("VipUnReachedNotThisImage"));
        }
    }

    private void SetPlayerAvatarResponse()
    {
        SetCurrentUIPlayerInfo();
        UI_Controler_Lobby._instance?.UpdatePlayerInfo();
        UI_LoginController.SavedPwdInfo();
        ShowFirstUI();
        hub.ToastInfo(Texts.Get("imageUpdateSuccess"));
    }
}
