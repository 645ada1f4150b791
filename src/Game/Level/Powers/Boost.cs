using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What can be chosen before a level. It comes onto the board in this order.</summary>
/// <param name="Id">Its number among the powers. The button in the window is "power-" and this.</param>
/// <param name="Price">In coins. A window can have prices of its own.</param>
/// <param name="Fits">Whether this board has a place for it now.</param>
/// <param name="Place">Puts it there; a gift (true) comes out of a box.</param>
internal sealed record Boost(int Id, int Price, Func<GamePlay, bool> Fits, Func<GamePlay, bool, IEnumerator<Wait>> Place)
{
    internal static readonly Boost[] All =
    [
        new(PowerIds.Rainbow, 12, board => board.GetNoramalBlockCounts() > 0, (board, isGift) => board.PlaceColourBomb(isGift)),
        new(PowerIds.PlusThreeMoves, 8, _ => true, (board, isGift) => board.PlaceMoves(isGift)),
        new(PowerIds.RocketPop, 10, board => board.CanHitBoss, (board, _) => board.OnRocketPopPower()) { WaitsForPlace = false },
        new(PowerIds.BombPlusStripe, 10, board => board.FindPair() is not null, (board, isGift) => board.PlaceBombAndStripe(isGift)),
    ];

    /// <summary>The next moves may make a place for it. A boss comes with the level or not at all.</summary>
    internal bool WaitsForPlace { get; private init; } = true;

    internal static Boost Of(int id) => Array.Find(All, boost => boost.Id == id) ?? throw new ArgumentOutOfRangeException(nameof(id), id, "is no boost");
}
