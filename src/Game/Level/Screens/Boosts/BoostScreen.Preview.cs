using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The goals of the level, as many as there are places.</summary>
public partial class BoostScreen
{
    private const int Slots = 5, SlotsForOthers = 4;

    public SceneObject? ObjectiveRootContainer;

    /// <summary>The boss is to be beaten: there is a rocket in place of the colour bomb.</summary>
    public bool isBossLevel;

    public void displayObjectives()
    {
        var level = LevelPreview.Read();
        isBossLevel = level is { IsBossLevel: true };
        // Before the boosts are drawn: those that are hidden are left out.
        ShowPower(PowerIds.Rainbow, "", !isBossLevel);
        ShowPower(PowerIds.RocketPop, "", isBossLevel);
        if (ObjectiveRootContainer == null) return;
        ObjectiveRootContainer.ShowPart("img-boss", isBossLevel);
        ObjectiveRootContainer.ShowPart("objectiveBg", !isBossLevel);
        var goals = level is null ? [] : level.Goals;
        for (var place = 0; place < Slots; place++)
        {
            var slot = ObjectiveRootContainer.Require(string.Create(CultureInfo.InvariantCulture, $"objectiveBg/objective-{place + 1}"));
            // Only trays may take the last one.
            var isShown = place < goals.Count && (place < SlotsForOthers || goals[place].Row == ObjectiveRow.Trays);
            slot.SetActive(isShown);
            if (!isShown) continue;
            slot.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = goals[place].Icon;
            slot.Require(ObjectiveRow.Count).Require<TextView>().Text = goals[place].Count.ToString("##,0", CultureInfo.InvariantCulture);
        }
    }
}
