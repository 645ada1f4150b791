using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes everything on the board of a new level invisible, and lets it pop up cell by cell when the board has come in.
/// </summary>
internal sealed class HiddenBoardParts
{
    private const float PopTime = 0.3f;

    /// <summary>Sweets pop up to this size, and then shrink to their own.</summary>
    private const float Swelling = 1.2f;

    /// <summary>Something on the board that is still invisible and will pop up.</summary>
    /// <param name="Scale">Its own size.</param>
    /// <param name="Swells">It is a little too large for a moment.</param>
    private sealed record HiddenPart(SceneObject Part, Vector3 Scale, bool Swells);

    private readonly List<HiddenPart> hiddenParts = [];

    /// <summary>
    /// Particles on these parts. They have no size that could be zero, so they are switched off until all has popped
    /// up.
    /// </summary>
    private readonly List<SceneObject> hiddenParticles = [];

    internal void Hide(Board board)
    {
        hiddenParts.Clear();
        hiddenParticles.Clear();
        foreach (var cell in board.Grid)
            foreach (var part in PartsOf(cell))
                // Jelly, biscuits and trays only grow. What stands on them swells.
                Hide(part, swells: part == cell.Piece);
    }

    private void Hide(SceneObject part, bool swells)
    {
        hiddenParts.Add(new HiddenPart(part, part.LocalScale, swells));
        part.LocalScale = new Vector3(0, 0, 1);
        foreach (var view in part.GetAllInChildren<ParticleView>())
        {
            var particle = view.Object;
            if (particle == part || !particle.ActiveSelf)
                continue;
            particle.SetActive(false);
            hiddenParticles.Add(particle);
        }
    }

    /// <summary>Called for all cells, one diagonal after the other.</summary>
    internal void PopUpOn(Cell cell)
    {
        foreach (var part in PartsOf(cell))
            PopUp(part);
    }

    private void PopUp(SceneObject part)
    {
        var hidden = hiddenParts.Find(one => one.Part == part);
        if (hidden is null)
            return;
        hiddenParts.Remove(hidden);
        var ownScale = hidden.Scale;
        if (!hidden.Swells)
        {
            part.DoScale(ownScale, PopTime).SetEase(Ease.Linear);
            return;
        }

        part.DoScale(ownScale * new Vector3(Swelling, Swelling, 1), PopTime)
            .SetEase(Ease.Linear)
            .OnComplete(() => part.DoScale(ownScale, PopTime).SetEase(Ease.Linear));
    }

    /// <summary>Shows the particles, and whatever has left its cell before the turn of its diagonal.</summary>
    internal void PopUpTheRest()
    {
        foreach (var hidden in hiddenParts.ToArray())
            PopUp(hidden.Part);
        foreach (var particle in hiddenParticles)
            if (particle != null)
                particle.SetActive(true);
        hiddenParticles.Clear();
    }

    /// <summary>What a cell has that pops up: its sweet, and jelly, stones and the like.</summary>
    private static IEnumerable<SceneObject> PartsOf(Cell cell)
    {
        foreach (var part in cell.Tile.Children)
            if (Spotlight.HiddenCellParts.Contains(part.Name))
                yield return part;
        if (cell.Piece != null)
            yield return cell.Piece;
    }
}
