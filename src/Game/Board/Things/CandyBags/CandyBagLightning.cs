using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how a candy bag turns sweets into specials: the bag sends a bolt of lightning to each of them.
/// </summary>
internal static class CandyBagLightning
{
    /// <summary>How many sweets a bag can reach: candy-bag-shock{c}.tpl has as many bolts.</summary>
    internal const int Bolts = 3;

    /// <returns>What players see in place of the bag from now on; null if there is no figure of its colour.</returns>
    internal static SceneObject? Strike(SceneObject bag, List<Cell> targets)
    {
        var shock = Templates
            .Load("Prefabs/GamePlay/candy-bag-shock" + FormatNumber(bag.Colour()))
            ?.Spawn(LevelController.Instance!.PieceRoot);
        if (shock == null)
            return null;
        shock.Position = bag.Position;
        for (var i = 0; i < Bolts; i++)
        {
            if (shock.Find(BoltName(i)) is not { } bolt)
                continue;
            var hasTarget = i < targets.Count;
            bolt.SetActive(hasTarget);
            if (hasTarget && bolt.Find("LightningEnd") is { } end)
                end.Position = targets[i].Tile.Position with { Z = end.Position.Z };
        }

        return shock;
    }

    /// <summary>Only the bag is left of the figure, and can fly on.</summary>
    internal static void Hide(SceneObject shock)
    {
        for (var i = 0; i < Bolts; i++)
            shock.ShowPart(BoltName(i), false);
        if (shock.Get<StateAnimator>() is { } animator)
            animator.Enabled = false;
    }

    /// <summary>"LightningBolt1" to "LightningBolt3".</summary>
    private static string BoltName(int bolt) => "LightningBolt" + FormatNumber(bolt + 1);
}
