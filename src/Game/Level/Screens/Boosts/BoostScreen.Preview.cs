using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The goals of the level, as many as there are places.</summary>
public partial class BoostScreen
{
    private const int Slots = 5, SlotsForOthers = 4;

    public SceneObject? ObjectiveContainer;

    /// <summary>Heard where birds wait behind glass.</summary>
    [Names(NameOf.Sound)]
    public string BirdSound = "";

    /// <summary>The boss is to be beaten: there is a rocket in place of the colour bomb.</summary>
    public bool IsBossLevel { get; private set; }

    /// <summary>The boost of three moves; against the clock they are nine seconds.</summary>
    internal static string PictureOfMoves(bool isTimed) => isTimed ? "power-8-seconds" : "power-8";

    public void ShowObjectives()
    {
        var level = LevelPreview.Read();
        IsBossLevel = level is { IsBossLevel: true };
        // Before the boosts are drawn: those that are hidden are left out.
        ShowPower(PowerIds.ColourBomb, "", !IsBossLevel);
        ShowPower(PowerIds.RocketPop, "", IsBossLevel);
        if (ButtonOf(PowerIds.PlusThreeMoves) is { } moves)
            foreach (var picture in (string[])["img-power", "img-locked/picture"]) moves.Require(picture).Require<ImageView>().Sprite = PictureOfMoves(level is { IsTimed: true });
        if (ObjectiveContainer == null) return;
        ObjectiveContainer.ShowPart("img-boss", IsBossLevel);
        ObjectiveContainer.ShowPart("objectiveBg", !IsBossLevel);
        var goals = level is null ? [] : level.Goals;
        if (goals.Exists(static goal => goal.Row == ObjectiveRow.Birds)) Object.PlaySound(BirdSound);
        for (var place = 0; place < Slots; place++)
        {
            var slot = ObjectiveContainer.Require(string.Create(CultureInfo.InvariantCulture, $"objectiveBg/objective-{place + 1}"));
            // Only trays may take the last one.
            var isShown = place < goals.Count && (place < SlotsForOthers || goals[place].Row == ObjectiveRow.Trays);
            slot.SetActive(isShown);
            if (!isShown) continue;
            slot.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = goals[place].Icon;
            slot.Require(ObjectiveRow.Count).Require<TextView>().Text = goals[place].Count.ToString("##,0", CultureInfo.InvariantCulture);
        }
    }
}
