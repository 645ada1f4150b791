using Pelloria.Engine;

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

    /// <summary>Until a window asks for it, whoever plays has accepted the terms.</summary>
    public static bool AreTermsAccepted => Settings.GetInt("isUserConsentTaken", 1) == 1;

    /// <summary>Nothing that only tells how the game is played or found may leave it before.</summary>
    public static bool MayMeasure => UserGDPR_Data is { ConsentReceived: true, ads_personalized_status: true };

    /// <summary>Clips may fit the player: not after the terms alone.</summary>
    public static bool MayPersonalize => MayMeasure && Settings.GetInt("PersionalizeEnabled") == 1;
}
