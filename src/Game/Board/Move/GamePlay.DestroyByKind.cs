using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What becomes of an object whose own cell was matched, blasted or struck. The kind's row in Things says what it does then;
/// the specials are in GamePlay.SpecialBlasts.cs.
/// </summary>
public partial class GamePlay
{
    [PerStep]
    public List<SceneObject> destroyedObject = [];

    /// <summary>Destroys or hits the object on a cell, once in a cascade step.</summary>
    public IEnumerator<Wait> DestroyThisCandy(BlockManager? b, int specialCase = 0, bool fromFunction = false,
        bool fromInGameBottomPower = false)
    {
        if (b is null || b._Candy == null) yield break;
        var candy = b._Candy;
        var kind = candy.Kind();
        // Every one of their hits counts.
        if (kind is ObjectKind.PowerBreaker or ObjectKind.JamSlice) destroyedObject.Remove(candy);
        if (!destroyedObject.AddOnce(candy)) yield break;
        if (Trait.Special.Has(kind) && kind != ObjectKind.RocketSquare && PositiveAreas.HasCell(b)) AddPoints(PositiveAreas.AreaBonus, b);
        Sweets.UpdateCandyCounter(b, true);
        var hit = new ObjectHit(b, candy) { SpecialCase = specialCase, FromBlast = fromFunction, ByPower = fromInGameBottomPower };
        if (RuleOf(kind).Hit?.Invoke(this, hit) is { } steps) yield return StartRoutine(steps);
    }

    /// <summary>Empties a cell and lets the column fall. The object goes back to the spares.</summary>
    /// <param name="shrinks">Else it stands until its effect covers it.</param>
    private void ClearCell(BlockManager cell, SceneObject? candy, bool shrinks = true)
    {
        Gravity.VacateCell(cell);
        StartRoutine(SpareSweets.RecycleThisCandy(candy, shrinks));
        affectedColumns.AddOnce(cell._ColumnID);
    }

    // ---- Plain candies ----

    /// <summary>A candy that nobody asks for bursts; an ordered one flies away first.</summary>
    internal IEnumerator<Wait>? ClearCandy(ObjectHit hit)
    {
        var isBurst = !IsAskedFor(hit.Colour);
        if (isBurst && !MatchResolver.collectedToOneBlocks.Contains(hit.Cell))
        {
            AddPoints(15, hit.Cell);
            // A colour bomb has opened before: its cell looks empty. Stripes and wrappers show a part of their own.
            var isSeen = !SleepingSweets.IsAsleep(hit.Candy) && (hit.Candy.Get<SpriteView>() is not { Enabled: false } || Specials.HasLook(hit.Candy));
            if (isSeen) ShowSplash(hit.Candy);
        }

        if (!isBurst && !completedHoneyComb.Contains(hit.Candy)) return CollectThenClear(hit);
        ClearCell(hit.Cell, hit.Candy);
        return null;
    }

    /// <summary>A goal, or the boss, takes sweets of this colour.</summary>
    internal bool IsAskedFor(int colour) => !gameComplete && (Goals.Orders.Contains(colour - 1) || Boss.Colours.Contains(colour));

    private IEnumerator<Wait> CollectThenClear(ObjectHit hit)
    {
        // One that sleeps is on its way already.
        if (!SleepingSweets.IsAsleep(hit.Candy))
        {
            yield return Wait.Seconds(0.1f);
            if (hit.Cell._Candy != null && hit.Cell._Candy.Get<Visual>() != null) GoalFlights.collectAnim(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>The splash leaves the candy, so that it outlives it.</summary>
    internal static void ShowSplash(SceneObject candy)
    {
        var splash = candy.Find("CandyBasicParticle");
        if (splash == null) return;
        splash.SetParent(candy.Parent);
        splash.SetActive(true);
        Destroy(splash, 2);
    }
}
