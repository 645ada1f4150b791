namespace Pelloria.Game;

/// <summary>
/// The small rockets that rocket squares fire, in the level editor: how many, and what they aim at. Four matched sweets
/// in a square make such a special.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>
    /// Whether the level says what the small rockets of squares do. Otherwise the game has rules of its own.
    /// </summary>
    public bool HasRocketSquareRules = true;

    /// <summary>txt_pwrPurchse6 and help_rocket_box_own say "two rockets".</summary>
    public string RocketsOfSquare = "2";

    /// <summary>How often they aim at what a goal asks for, at specials, at obstacles, and at other sweets.</summary>
    public readonly List<string> RocketTargetChances = Repeated("25", count: 4);
}
