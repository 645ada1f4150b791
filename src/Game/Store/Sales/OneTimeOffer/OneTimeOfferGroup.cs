namespace Pelloria.Game;

/// <summary>For whom the one-time offer is. Settings store these numbers.</summary>
public enum OneTimeOfferGroup
{
    Nobody = 0,

    /// <summary>Players who have never bought anything.</summary>
    NonPayers = 1,

    /// <summary>Players who have bought exactly once.</summary>
    Payers = 2,
}
