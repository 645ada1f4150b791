namespace Pelloria.Game;

/// <summary>How the player pays for playing on after a loss.</summary>
public enum RescuePayment
{
    Coins,

    /// <summary>By watching an advertising clip.</summary>
    Clip,

    /// <summary>By a turn of the wheel, which gives its prize itself.</summary>
    Wheel,
}
