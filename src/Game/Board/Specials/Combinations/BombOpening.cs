using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens a colour bomb that was swapped with another special: it swells and bursts, and the board goes dark. On the
/// board it is a plain sweet from then on.
/// </summary>
public sealed class BombOpening : Combination
{
    internal IEnumerator<Wait> Open(Cell bombCell, Cell partner)
    {
        const float timeToSeeSwelling = 0.6f;

        var bomb = bombCell.Piece!;
        Board.Goals.CountCollected(OrderId.ColourBomb);
        ColourBombs.Defuse(bomb);
        Board.Unsettled.AddLanded(partner);
        Board.Unsettled.AddLanded(bombCell);
        bomb.Position = bomb.Position with { Z = ColourBombTrails.TrailDepth };
        SwellUp(bomb);
        yield return Wait.Seconds(timeToSeeSwelling);

        ShowBurst(bomb);
        bomb.Require<SpriteView>().Enabled = false;
        StartRoutine(Board.Dimming.DimForColourBomb());
    }

    private static void ShowBurst(SceneObject bomb)
    {
        var burst = bomb.Find(SpecialLooks.BombBlast);
        if (burst == null)
            return;
        burst.ShowPart("distort", isShown: false);
        // The bomb itself is hidden by the spotlight.
        burst.SetParent(bomb.Parent);
        burst.SetActive(true);
        Destroy(burst, delay: 2);
    }
}
