using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is seen around the wheel: whether it is the free or the paid one, its price and its buttons.</summary>
public sealed partial class SpinScreen
{
    /// <summary>Holds the wheels "FreeSpin" and "PaidSpin". See <see cref="SpinPrizes"/>.</summary>
    public SceneObject? Wheels;

    public SceneObject? CloseButton,
        FreeStopButton,
        PaidStopButton;

    /// <summary>The player's coins, shown while a turn costs some.</summary>
    public SceneObject? Purse;

    public List<TextView> PriceTexts = [];

    /// <summary>Coins for a turn.</summary>
    public int Price = 10;

    private SpinPrizes? freePrizes,
        paidPrizes;

    /// <summary>The wheel that turns: the free one or the paid one.</summary>
    public SceneObject Wheel => Wheels!.Require(isFreeSpin ? "FreeSpin" : "PaidSpin");

    /// <summary>Those of the wheel that turns. Each wheel is read once: its texts change when they are shown.</summary>
    private SpinPrizes Prizes =>
        isFreeSpin ? freePrizes ??= new SpinPrizes(Wheel) : paidPrizes ??= new SpinPrizes(Wheel);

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

    /// <summary>In a level against the clock the wheel gives seconds.</summary>
    private void ShowTitle()
    {
        if (Object.Find("title/txt-title") is { } title)
            title.Require<TextView>().SetTextById(LevelScreen.IsTimed ? "txt_spinTitleSeconds" : "txt_spinTitle");
    }

    private void ShowPrice()
    {
        Price = FirebaseController.Instance.Config.SpinPrice;
        foreach (var text in PriceTexts)
            text.Text = Price.ToString(CultureInfo.InvariantCulture);
        if (Purse != null)
            Purse.SetActive(!isFreeSpin);
    }

    /// <summary>The stop button is green while it can be pressed, otherwise grey.</summary>
    private void AllowStop(bool isAllowed)
    {
        var button = isFreeSpin ? FreeStopButton : PaidStopButton;
        if (button == null)
            return;
        button.ShowPart("Green-Stop", isAllowed);
        button.ShowPart("Gray_Stop", !isAllowed);
    }

    private void ShowClose(bool isShown)
    {
        if (CloseButton != null)
            CloseButton.SetActive(isShown);
    }
}
