using QRCoder;

namespace Ostrel.Game;

/// <summary>The player's own link for friends, as a text and as a picture, and what it has brought him.</summary>
public class UI_ControlerZOVShare : UI_Window
{
    private const int PictureSize = 256;

    public TextureImage QRCode;
    /// <summary>What a friend brings.</summary>
    public Label lblReward;
    public Label lblUrl, lblToday, lblTotal, lblRulContent;

    private string strUrl = "";

    /// <summary>The picture on white, as it is saved.</summary>
    private Texture? texureQR;

    /// <summary>The answer also tells how many diamonds he has now.</summary>
    public static GetShareStatus Question =>
        new(Lobby.Me, App.version, App.platform, Device.OperatingSystem, (byte)NetPerference.Instance.loginType, App.systemLanguage);

    private void OnAppShareRes(GetShareStatus.Answer status)
    {
        (lblUrl.Text, lblToday.Text, lblTotal.Text) = (status.link, $"{status.earnedToday}", $"{status.earned}");
        lblReward.Text = string.Format(Texts.Get("share.reward"), status.loginDiamonds);
        lblRulContent.Text = string.Format(
            Texts.Get("AppShareRulContent"), status.loginDiamonds, status.mostADay, status.mostAWeek, status.playPower, status.playLevel, status.playDiamonds);
        if (!string.IsNullOrEmpty(status.link) && status.link != strUrl)
        {
            draw(status.link);
        }

        strUrl = status.link ?? "";
    }

    public void OnReturnClicked()
    {
        Close();
        UI_PrefabMgr.OpenHeroAndPlayIdle();
    }

    public void OnWndEffectFinish() => UI_PrefabMgr.WndReturn();

    public void SaveQRToAlbum()
    {
        if (texureQR != null && PlayerManager.myPlayer is { } player)
        {
            var isSaved = AndroidShare.insertBarcodeToAlbum(PictureFiles.WritePng(texureQR), player.playerID);
            ToastTipMsgHelper.ToastTipMsg(Texts.Get(isSaved ? "ShareSavePngToAlbum" : "share.notSaved"));
        }
    }

    public void OnCopyBtnClicked()
    {
        if (strUrl.Length > 0)
        {
            AndroidShare.copyToBoard(strUrl);
            ToastTipMsgHelper.ToastTipMsg(Texts.Get("ShareCopySucc"));
        }
    }

    protected override void OnCreated() => this.Ask(Question, OnAppShareRes, quietly: true);

    /// <summary>The window shows only the dark squares, so that its own paper lies between them.</summary>
    private void draw(string url)
    {
        QRCode.Texture = Encode(url, 0);
        texureQR = Encode(url, 0xffffffff);
    }

    /// <param name="light">The colour between the dark squares, 0xAABBGGRR.</param>
    internal static Texture Encode(string text, uint light)
    {
        using var generator = new QRCodeGenerator();
        using var code = generator.CreateQrCode(text, QRCodeGenerator.ECCLevel.M);
        var squares = code.ModuleMatrix;

        // Whole pixels for each square, so that every camera reads it.
        var scale = PictureSize / squares.Count;
        var margin = (PictureSize - scale * squares.Count) / 2;
        var pixels = new uint[PictureSize * PictureSize];
        for (var i = 0; i < pixels.Length; i++)
        {
            var (x, y) = ((i % PictureSize - margin) / scale, (PictureSize - 1 - i / PictureSize - margin) / scale);
            pixels[i] = x >= 0 && y >= 0 && x < squares.Count && y < squares.Count && squares[y][x] ? 0xff000000 : light;
        }

        return new Texture(PictureSize, PictureSize, System.Runtime.InteropServices.MemoryMarshal.AsBytes<uint>(pixels).ToArray());
    }
}
