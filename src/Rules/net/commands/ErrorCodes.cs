namespace Ostrel;

/// <summary>What an answer's error code says.</summary>
public static class ErrorCodes
{
    /// <summary>What the client offered to pay isn't the price any more.</summary>
    public const int Ec_Price_Changed = 409;

    /// <summary>The session or the table is gone.</summary>
    public const int Ec_Gone = 410;

    /// <summary>The client is too old; the comment describes the new version.</summary>
    public const int Ec_Update = 426;

    /// <summary>Of one name or one address. Later they count anew.</summary>
    public const int Ec_Too_Many_Tries = 429;
    public const int Ec_Bad_UserNamePwd = 452;
    public const int Ec_Bad_Password = 453;
    public const int Ec_Bad_EmailOrPhone = 454;
    public const int EC_Bad_Account_Key = 455;
    public const int Ec_Prop_Not_Enough = 456;
    public const int Ec_Diamond_Not_Enough = 457;
    public const int Ec_Already_Handled = 458;
    public const int Ec_Backpack_Pack_Idlequantity_Not_Enough = 459;
    public const int Ec_Goods_Not_Enough = 460;
    public const int Ec_Exists_Same_Nick_Name = 461;
    public const int Ec_Exists_Same_Ostrel_Name = 462;
    public const int Ec_Exists_Bad_Word = 463;
    public const int Ec_Spiritsoul_Not_Enough = 467;

    /// <summary>Who left a battle waits before the next; the comment says how many seconds.</summary>
    public const int Ec_Escape = 469;
    public const int Ec_Ostrel_Locked = 470;
    public const int Ec_Player_Level_Not_Enough = 471;
    public const int Ec_CDKEY_Bad = 480;
    public const int Ec_CDKEY_OutofDate = 481;
    public const int Ec_CDKEY_Repeated = 482;
    public const int Ec_Internal_Server_Error = 500;

    /// <summary>Maintenance; the comment says until when.</summary>
    public const int EC_Service_Unavailable = 503;
    public const int Ec_Purchase_Closed = 600;
    public const int Ec_Purchase_TokenInvalid = 601;
}
