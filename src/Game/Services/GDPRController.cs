namespace Pelloria.Game;

/// <summary>What the player has agreed to.</summary>
public sealed class ConsentRecord
{
    public bool ConsentReceived;

    /// <summary>Their data may be used to measure and to choose advertising.</summary>
    public bool ads_personalized_status = true;
}

/// <summary>Keeps the player's consent.</summary>
public static class GDPRController
{
    public static ConsentRecord UserGDPR_Data = new();

    /// <summary>Nothing that only tells how the game is played or found may leave it before.</summary>
    public static bool MayMeasure => UserGDPR_Data is { ConsentReceived: true, ads_personalized_status: true };
}
