namespace Pelloria.Game;

/// <summary>
/// Mysteries in the level editor. They become something else when they are hit: a good surprise or a bad one.
/// </summary>
public sealed partial class EditorLevel
{
    public bool HasGoodMysteries;

    /// <summary>How many percent of the mysteries are good ones.</summary>
    public string GoodMysteryChance = NotSet;

    /// <summary>What good ones become, by the numbers of <see cref="GoodSurprises.OfMysteries"/>.</summary>
    public readonly List<ChanceSettings> GoodMysterySurprises = ListOf<ChanceSettings>(GoodSurprises.Numbers);

    public bool HasBadMysteries;
    public string BadMysteryChance = NotSet;

    /// <summary>
    /// What bad ones become, by the numbers of <see cref="Obstacles.OfBadMysteries"/>. No window shows the last two
    /// entries, but files may have them.
    /// </summary>
    public readonly List<ChanceSettings> BadMysterySurprises = ListOf<ChanceSettings>(31);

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

// ---- In documents ----

internal sealed partial record ChanceList
{
    internal static readonly ChanceList GoodMysteries = new(
        "posMysterySurprise",
        "posMysterySurpriseProb",
        level => level.GoodMysterySurprises,
        Switch: level => ref level.HasGoodMysteries
    );

    internal static readonly ChanceList BadMysteries = new(
        "negMysterySurprise",
        "negMysterySurpriseProb",
        level => level.BadMysterySurprises,
        Switch: level => ref level.HasBadMysteries
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteMysteries()
    {
        if (!level.HasGoodMysteries && !level.HasBadMysteries)
            return;
        if (!level.DoMysteriesAddUp)
        {
            skippedChances.Add("PosMysteryProb");
            return;
        }

        if (level.HasGoodMysteries)
        {
            WriteSide("PosMysteryProb", level.GoodMysteryChance, ChanceList.GoodMysteries);
            if (level.GoodMysterySurprises.Exists(surprise => surprise.IsOn))
                WriteSurpriseCounts(SurpriseCountElements.OfMysteries);
        }

        if (level.HasBadMysteries)
            WriteSide("NegMysteryProb", level.BadMysteryChance, ChanceList.BadMysteries);
    }

    private void WriteSide(string name, string chance, ChanceList surprises)
    {
        // In the game the share of a side without surprises would fall to the other one.
        if (surprises.Chosen(level).Count == 0)
        {
            skippedChances.Add(surprises.Element);
            return;
        }

        Add(name, chance);
        Write(surprises);
    }
}
