using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What <see cref="ComboHelp"/> tells about one of the powers that can strike in a <see cref="Combo"/>. Each is
/// explained once.
/// </summary>
/// <param name="Power">One of <see cref="PowerIds"/>.</param>
/// <param name="Banner">The part of the help with its picture and text.</param>
/// <param name="Text">Id of its text. Levels against the clock have one that ends in "Seconds".</param>
/// <param name="ShownKey">Settings key: there once the player has seen this explanation.</param>
internal sealed record ComboExplanation(int Power, string Banner, string Text, string ShownKey)
{
    private static readonly ComboExplanation[] All =
    [
        new(PowerIds.Bomb, "img-banner", "help_combo", "ShownPowerComboHelp"),
        new(PowerIds.Rocket, "img-banner-boss", "help_combo_boss", "ShownPowerComboHelpBoss"),
        new(PowerIds.FillTray, "img-banner-cube", "help_combo_cube", "ShownPowerComboHelpCube"),
    ];

    internal bool WasShown => Settings.Has(ShownKey);

    /// <param name="power">From <see cref="Combo.NextStrike"/>, which names no others.</param>
    internal static ComboExplanation Of(int power) => All.First(one => one.Power == power);

    /// <param name="box">The part of the help that has the banners.</param>
    internal void ShowIn(SceneObject box)
    {
        Settings.SetInt(ShownKey, 1);
        foreach (var explanation in All)
            box.ShowPart(explanation.Banner, explanation == this);
        var isTimed = LevelScreen.IsTimed;
        box.Require("icon").Require<ImageView>().Sprite = isTimed ? "clock" : "moves";
        box.Require("moves").Require<TextView>().Text = ExtraMovesBadge.TextOf(ComboOffer.Moves);
        ShowStrikes(box.Require(Banner), isTimed ? Text + "Seconds" : Text);
    }

    private void ShowStrikes(SceneObject banner, string textId)
    {
        var strikes = FirebaseController.Instance.Config.ComboStrikes;
        banner.Require("times").Require<TextView>().Text = "x" + strikes.ToString(CultureInfo.InvariantCulture);
        var count = Power == PowerIds.FillTray ? strikes * PowerEffects.DropsForTray : strikes;
        banner.Require("txt").Require<TextView>().SetFormattedTextById(textId, count);
    }
}
