namespace Pelloria.Game;

/// <summary>
/// Mysteries in the level editor. They become something else when they are hit: a good surprise or a bad one.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>Files may have two more numbers of bad surprises, which no window shows.</summary>
    private const int NumbersOnlyInFiles = 2;

    public bool HasGoodMysteries;

    /// <summary>How many percent of the mysteries are good ones.</summary>
    public string GoodMysteryChance = NotSet;

    /// <summary>What good ones become, by the numbers of <see cref="GoodSurprises.OfMysteries"/>.</summary>
    public readonly List<ChanceSettings> GoodMysterySurprises = ListOf<ChanceSettings>(GoodSurprises.IdCount);

    public bool HasBadMysteries;
    public string BadMysteryChance = NotSet;

    /// <summary>What bad ones become, by the numbers of <see cref="Obstacles.OfBadMysteries"/>.</summary>
    public readonly List<ChanceSettings> BadMysterySurprises = ListOf<ChanceSettings>(
        Obstacles.OfBadMysteries.Length + NumbersOnlyInFiles
    );

    /// <summary>Whether the good and the bad ones together are 100 percent.</summary>
    internal bool DoMysteriesAddUp
    {
        get
        {
            var good = HasGoodMysteries ? GoodMysteryChance.ToIntOrDefault(0) : 0;
            var bad = HasBadMysteries ? BadMysteryChance.ToIntOrDefault(0) : 0;
            return good + bad == 100;
        }
    }

    internal bool HasMysteryPartyPacks =>
        HasGoodMysteries && DoMysteriesAddUp && GoodMysterySurprises[GoodSurprises.PartyPackOfMysteries].IsOn;
}
