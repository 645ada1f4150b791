namespace Pelloria.Game;

/// <summary>What the player has agreed to.</summary>
public sealed class ConsentRecord
{
    public bool ConsentReceived;
}

/// <summary>Keeps the player's consent.</summary>
public static class GDPRController
{
    public static ConsentRecord UserGDPR_Data = new();
}
