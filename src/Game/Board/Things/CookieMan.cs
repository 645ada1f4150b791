/*
 * Counts a collected doll and shows a separate figure running to the goal. collectSPObj lowers the
 * counter, closes the objective at 0 and starts the show, but waits only for the cell to be
 * cleared. The show goes from collectSpecialObject through RunToRow to AftercookieManAnimation,
 * which destroys the figure after its leap.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A ripe cookie doll comes to life, runs to its goal and jumps in.</summary>
public partial class GamePlay
{
    /// <summary>The doll counts at once and leaves the board.</summary>
    public IEnumerator<Wait> collectSPObj(SceneObject g)
    {
        // One that has left already has been counted.
        if (returnBlockForCandy(g) is not { } cell) yield break;
        // The counter stops at 0, so dolls beyond the goal still run but change no number.
        spObjCounter = Math.Max(spObjCounter - 1, 0);
        if (spObjCounter == 0 && IsOpen(Objective.SpecialObjects)) objectives[Objective.SpecialObjects] = false;
        if (!gameComplete) StartRoutine(collectSpecialObject(g));
        yield return StartRoutine(DestroyAsMatched(new ObjectHit(cell, g)));
    }

    /// <summary>The number follows when the doll has left the board.</summary>
    public IEnumerator<Wait> collectSpecialObject(SceneObject g)
    {
        // The position is taken before the first wait, because the doll's cell is being cleared
        // meanwhile.
        var start = g.Position;
        yield return Wait.Seconds(0.2f);
        RunToRow(start);
        StartClip(GamePlaySounds.instance.iceBagCollect);
        yield return Wait.Seconds(0.5f);
        updateSpObjTxt();
    }

    private void RunToRow(Vector3 start)
    {
        const float speed = 4;
        // Without a goal row or icon nobody runs, yet the sound and the new number still follow in
        // collectSpecialObject.
        var icon = ObjectiveRootContainer == null ? null : ObjectiveRootContainer.Find($"{ObjectiveRow.SpecialObjects}/{ObjectiveRow.Icon}");
        var man = icon == null ? null : Templates.Load("Prefabs/GamePlay/cookieMan")?.Spawn(Object);
        if (man == null) return;
        man.Position = start with { Z = FlightDepth };
        var place = icon!.Position - new Vector3(0, 0.5f, 0);
        // The time depends on the distance, to keep the speed at 4: a run of 6 units takes 1.5
        // seconds.
        man.DoMove(new Vector2(place.X, place.Y), Vector2.Distance(new(start.X, start.Y), new(place.X, place.Y)) / speed)
            .SetEase(Ease.Linear).OnComplete(() => StartRoutine(AftercookieManAnimation(man, icon)));
    }

    public IEnumerator<Wait> AftercookieManAnimation(SceneObject Cookieman, SceneObject icon)
    {
        const float jump = 0.45f;
        Trigger(Cookieman, "CookieKid", "jump");
        yield return Wait.Seconds(jump);
        // Either object can disappear during the wait, so both are checked again before the leap.
        if (Cookieman == null || icon == null) yield break;
        StartClip(GamePlaySounds.instance.cookieManJump);
        Cookieman.DoMove(new Vector2(icon.Position.X, icon.Position.Y), jump).SetEase(Ease.OutSine);
        Cookieman.DoRotate(IsUpright ? -360 : 360, jump, wholeTurn: true).SetEase(Ease.Linear);
        Cookieman.DoScale(0.3f, jump).SetEase(Ease.InCubic);
        yield return Wait.Seconds(jump);
        objectiveHitAnim(icon);
        if (Cookieman != null) Destroy(Cookieman);
    }
}
