using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What is seen of the wheel: the free one or the paid one, with its prizes, its price and its buttons.
/// </summary>
public sealed partial class SpinScreen
{
    /// <summary>Holds "FreeSpin" and "PaidSpin", each with its sectors "1" to "8" and "Dots/1" to "Dots/8".</summary>
    public SceneObject? Wheels;

    public SceneObject? CloseButton,
        FreeStopButton,
        PaidStopButton;

    /// <summary>The player's coins, shown while a turn costs some.</summary>
    public SceneObject? Purse;

    public List<TextView> PriceTexts = [];

    /// <summary>Coins for a turn.</summary>
    public int Price = 10;

    /// <summary>
    /// Moves that each sector gives, by its text. They are read from the template once, as the texts may be written as
    /// seconds later.
    /// </summary>
    private readonly Dictionary<TextView, int> prizes = [];

    /// <summary>The wheel that turns: the free one or the paid one.</summary>
    public SceneObject Wheel => Wheels!.Require(isFreeSpin ? "FreeSpin" : "PaidSpin");

    private SceneObject? StopButton => isFreeSpin ? FreeStopButton : PaidStopButton;

    private void ShowWheel()
    {
        Wheels!.ShowPart("FreeSpin", isFreeSpin);
        Wheels!.ShowPart("PaidSpin", !isFreeSpin);
        Wheel.LocalAngle = 0;
        if (FreeStopButton != null)
            FreeStopButton.SetActive(isFreeSpin);
        if (PaidStopButton != null)
            PaidStopButton.SetActive(!isFreeSpin);
    }

    private void ShowPrice()
    {
        Price = FirebaseController.Instance.Config.SpinPrice;
        foreach (var text in PriceTexts)
            text.Text = Price.ToString(CultureInfo.InvariantCulture);
        if (Purse != null)
            Purse.SetActive(!isFreeSpin);
    }

    // ---- Prizes ----

    /// <summary>In a level against the clock the wheel gives seconds.</summary>
    private void ShowPrizes()
    {
        const float smallerSize = 40;
        if (Object.Find("title/txt-title") is { } title)
            title.Require<TextView>().SetTextById(LevelScreen.IsTimed ? "txt_spinTitleSeconds" : "txt_spinTitle");
        for (var sector = 1; sector <= WheelMotion.Sectors; sector++)
        {
            var text = PrizeText(sector);
            prizes.TryAdd(text, text.Text.ToIntOrDefault(0));
            text.Text = ExtraMovesBadge.TextOf(prizes[text]);
            // "+18 s" has to fit into the sector, too.
            if (LevelScreen.IsTimed)
                text.FontSize = smallerSize;
        }
    }

    private int MovesOf(int sector) => prizes[PrizeText(sector)];

    private TextView PrizeText(int sector) =>
        Wheel.Require(sector.ToString(CultureInfo.InvariantCulture) + "/Reward/Text").Require<TextView>();

    private void ShowLights()
    {
        for (var sector = 1; sector <= WheelMotion.Sectors; sector++)
            if (Wheel.Find("Dots/" + sector.ToString(CultureInfo.InvariantCulture)) is { } dot)
                Tween.RestartAll(dot, "Light");
    }

    // ---- Buttons ----

    /// <summary>The stop button is green while it can be pressed, otherwise grey.</summary>
    private void AllowStop(bool isAllowed)
    {
        if (StopButton == null)
            return;
        StopButton.ShowPart("Green-Stop", isAllowed);
        StopButton.ShowPart("Gray_Stop", !isAllowed);
    }

    private void ShowClose(bool isShown)
    {
        if (CloseButton != null)
            CloseButton.SetActive(isShown);
    }

    // ---- The board behind ----

    /// <summary>
    /// While the wheel is open, cells and sweets stand far aside. If they were switched off, some would not go on
    /// shining and moving afterwards.
    /// </summary>
    private static void ShowBoard(bool isShown)
    {
        const float farAside = 1000;
        if (Board.Instance == null)
            return;
        foreach (var part in (string[])["Board/_BlockRoot", "Board/_CandyRoot"])
            if (Board.Instance.Object.Find(part) is { } root)
                root.LocalPosition = new Vector3(isShown ? 0 : farAside, 0, 0);
    }
}
