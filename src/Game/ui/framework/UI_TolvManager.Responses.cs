namespace Ostrel.Game;

// One for each kind of request: cleared when it is sent, set by its first answer. An answer that comes twice counts once.
public partial class UI_TolvManager
{
    public bool isActivityRes;
    public bool IsActivatedMonstersResponse;
    public bool IsgrabBonusResponse;
    public bool IsGetSpecialActivitysResponse;
    public bool ActivitySpListResponse;
    public bool ActivityPondResponse;
    public bool ActivityBonusResponse;
    public bool ActivityGodResponse;
    public bool isBpGetGoods;
    public bool isBpSellGoods;
    public bool isGiftPackRes;
}
