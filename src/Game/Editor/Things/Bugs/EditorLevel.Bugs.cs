namespace Pelloria.Game;

/// <summary>
/// Bugs in the level editor. They jump from cell to cell; good ones leave presents behind, bad ones some of the
/// obstacles that counters leave (<see cref="CounterSurprises"/>).
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>Moves from one jump to the next.</summary>
    public string GoodBugInterval = "0",
        BadBugInterval = "0";

    public bool HasGoodBugSurprises;

    /// <summary>What good bugs leave behind, by the numbers of <see cref="GoodSurprises.OfGoodBugs"/>.</summary>
    public readonly List<ChanceSettings> GoodBugSurprises = ListOf<ChanceSettings>(GoodSurprises.IdCount);

    /// <summary>
    /// Whether good bugs leave something behind, and a count was typed for one of their gift boxes. Then the settings
    /// of gift boxes are saved, too.
    /// </summary>
    internal bool HasGoodBugGiftCounts =>
        HasGoodBugSurprises
        && GoodBugSurprises.Exists(surprise => surprise.IsOn)
        && Array.Exists(SurpriseCountElements.GiftBoxes, element => SurpriseCount(element) is not null);
}
