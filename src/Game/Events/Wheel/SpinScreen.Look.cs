using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is seen around the wheel: whether it is the free or the paid one, its price and its buttons.</summary>
public sealed partial class SpinScreen
{
    /// <summary>Holds the wheels "FreeSpin" and "PaidSpin".</summary>
    public SceneObject? Wheels;

    public SceneObject? CloseButton,
        FreeStopButton,
        PaidStopButton;

    /// <summary>The player's coins, shown while a turn costs some.</summary>
    public SceneObject? Purse;

    public List<TextView> PriceTexts = [];

    /// <summary>Coins for a turn, as the window shows them. The makers may change them while it is open.</summary>
    private int price;

    private SpinWheel FreeWheel => field ??= new SpinWheel(Wheels!.Require("FreeSpin"), FreeStopButton);

    private SpinWheel PaidWheel => field ??= new SpinWheel(Wheels!.Require("PaidSpin"), PaidStopButton);

    private SpinWheel ShownWheel => isFreeSpin ? FreeWheel : PaidWheel;

    /// <summary>The wheel that is shown, as an object that turns.</summary>
    public SceneObject Wheel => ShownWheel.Object;

    private void ShowWheel()
    {
        FreeWheel.Show(isFreeSpin);
        PaidWheel.Show(!isFreeSpin);
        ShownWheel.Object.LocalAngle = 0;
        ShownWheel.Prizes.Show();
    }

    /// <summary>In a level against the clock the wheel gives seconds.</summary>
    private void ShowTitle()
    {
        if (Object.Find("title/txt-title") is { } title)
            title.Require<TextView>().SetTextById(LevelScreen.IsTimed ? "txt_spinTitleSeconds" : "txt_spinTitle");
    }

    private void ShowPrice()
    {
        price = FirebaseController.Instance.Config.SpinPrice;
        foreach (var text in PriceTexts)
            text.Text = price.ToString(CultureInfo.InvariantCulture);
        Purse.SetShown(!isFreeSpin);
    }
}
