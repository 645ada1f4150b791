namespace Pelloria.Game;

/// <summary>Small rockets that fly together. Who fires them says which volley it is.</summary>
/// <param name="Count">How many rockets fly; null for as many as the level gives to a rocket square.</param>
/// <param name="PickSpecial">The special that each target becomes before it is hit; null if it is only hit.</param>
internal sealed record RocketVolley(int? Count, Func<int>? PickSpecial = null)
{
    internal const string PlainRocket = "RocketFromBox";

    internal const int RocketsOfTwoSquares = 5;

    private const string RocketWithPower = "RocketFromBoxU";

    internal static readonly RocketVolley FromSquare = new(Count: null);
    internal static readonly RocketVolley SingleRocket = new(Count: 1);
    internal static readonly RocketVolley FromTwoSquares = new(RocketsOfTwoSquares);

    internal static readonly RocketVolley MakingStripes = new(Count: 2, Specials.RandomStripe)
    {
        Template = RocketWithPower,
        PauseAfterStrikes = 0.1f,
    };

    internal static readonly RocketVolley MakingWrappers = new(Count: 2, () => SpecialType.Wrapper)
    {
        ShowsBomb = true,
    };

    internal static readonly RocketVolley MakingWrapperPluses = new(Count: 2, () => SpecialType.WrapperPlus)
    {
        Template = RocketWithPower,
    };

    /// <summary>The template of a rocket, without its colour at the end.</summary>
    internal string Template { get; private init; } = PlainRocket;

    /// <summary>A small bomb is seen on each rocket.</summary>
    internal bool ShowsBomb { get; private init; }

    /// <summary>
    /// Seconds from the strikes until the new specials go off, beside the time in which all are seen.
    /// </summary>
    internal float PauseAfterStrikes { get; private init; }
}
