/*
 * Fills one seat's line in the result window and answers presses on it. The window picks the line
 * by seat index, then calls ShowPlayer and ShowNumbers, and ColourNumbers for the player himself.
 * SetRecord arrives by a separate call and keeps what OnItemPress later needs for the card. Clear
 * blanks the texts and hides the line until ShowPlayer turns it on again.
 */
namespace Ostrel.Game;

/// <summary>What one player did in the battle.</summary>
public class UI_WndFinalLineItem : Component
{
    private const string Nothing = "-----";

    public SceneObject goMvp, gohead, GoAddFriend;
    public Label medals, nick, tek, wood, armmy, income, reword;
    public Image sphead, vipFream;

    /// <summary>0 while nobody sits here.</summary>
    public long playerId;
    public int vipLv;
    public ShowDownPack? _info;
    public string _icoName;

    public void ShowPlayer(long id, string name, string avatar, int vip)
    {
        Object.Active = gohead.Active = true;
        (playerId, vipLv) = (id, vip);
        var players = VipInfoHelper.GetInstance();
        players.PlayerImageNameAndImageFrame(avatar, sphead, vipFream, false);
        NameLengthHelper.Show(nick, name);
        nick.Colour = players.ColourOnPaper(vip);
    }

    /// <summary>
    /// The first value comes ready-made from the caller, such as "3-5" for tekA 3 and tekB 5; the
    /// other four go through UIManager.amount.
    /// </summary>
    public void ShowNumbers(string cuttersAndAxes, int lumber, int army, int gold, int merits)
    {
        tek.Text = cuttersAndAxes;
        (wood.Text, armmy.Text, income.Text, reword.Text) = (UIManager.amount(lumber), UIManager.amount(army), UIManager.amount(gold), UIManager.amount(merits));
    }

    /// <summary>
    /// Leaves out the nick, whose colour ShowPlayer takes from the vip level.
    /// </summary>
    public void ColourNumbers(Vector4 colour) => Array.ForEach([tek, wood, armmy, income, reword], label => label.Colour = colour);

    public void SetRecord(ShowDownPack record, string avatar)
    {
        (_info, _icoName) = (record, avatar);

        // Only strangers can become friends.
        UI_Chat_Manager.ShowGoAddFriend(GoAddFriend, record.playerid_);
    }

    public void Clear()
    {
        nick.Text = medals.Text = "";
        goMvp.Active = gohead.Active = GoAddFriend.Active = false;
        Array.ForEach([tek, wood, armmy, income, reword], static label => label.Text = Nothing);
        Object.Active = false;
    }

    public void OnAddFriendClick()
    {
        if (playerId != 0)
        {
            UI_Chat_Manager.ShowAddFriendUi(playerId);
        }
    }

    /// <summary>Shows the player's card.</summary>
    public void OnItemPress()
    {
        // The id comes from ShowPlayer and the record from SetRecord, so a line that has only one
        // of them shows no card.
        if (playerId != 0 && _info != null)
        {
            UIManager.ShowPlayerHintInfo(_info.goodatmst_, 1, _info.level_, _info.name_, _info.playerid_, (int)_info.power_, _info.winrate_, _info.mvplv_,
                _info.troopslv_, _info.killlv_, _info.woodlv_, _info.spiritlv_, _icoName, vipLv, false, 0, null);
        }
    }
}
