using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What one kind of <see cref="Creatures"/> does in its own way: good bugs, bad bugs or spiders. There is one object
/// for each kind, so everything that belongs to a single creature is handed over.
/// </summary>
internal abstract class CreatureBehaviour
{
    /// <summary>
    /// The word in its piece's name that keeps it from matching (<see cref="PieceNames.PreventSweetMatches"/>).
    /// </summary>
    internal abstract string WordInName { get; }

    /// <summary>The template of the small figure that leaves the board when it is beaten.</summary>
    internal abstract string SmallFigure { get; }

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    internal virtual int JumpPoints => 150;

    /// <summary>Gives a piece the look of this creature.</summary>
    internal abstract void ApplyLook(Board board, SceneObject creature, bool fromEgg);

    /// <summary>Shows that it has been hit once.</summary>
    internal abstract void Hurt(Board board, SceneObject creature, Cell cell);

    /// <summary>Shows that it has got over a single hit.</summary>
    internal abstract void Recover(Board board, SceneObject creature);

    /// <summary>Two hits have beaten it.</summary>
    internal abstract void OnBeaten(Board board, SceneObject creature);

    /// <summary>Its small figure leaves the board for good.</summary>
    internal abstract IEnumerator<Wait> PlayExit(Board board, SceneObject figure, Cell cell);

    /// <summary>Gets ready to jump.</summary>
    /// <returns>Seconds until it jumps.</returns>
    internal virtual float Crouch(Board board, SceneObject creature) => 0;

    internal virtual void Jump(SceneObject creature, Cell to)
    {
        // CreatureJumps.JumpFrom times the landing and the rest by this.
        const float time = 2;
        // The place is relative to the board, which moves if the size of the window changes meanwhile.
        var place = to.Tile.LocalPosition;
        creature.DoLocalMove(place.AsVector2(), time).SetEase(Ease.InOutSine);
    }

    /// <param name="place">Where it sat.</param>
    internal virtual void ShowTakeOff(Board board, SceneObject creature, Vector3 place) { }

    internal virtual void ShowLanding(Board board, SceneObject creature) { }

    /// <summary>The creature has landed some time ago, and comes to rest.</summary>
    internal virtual void Settle(SceneObject creature) { }
}
