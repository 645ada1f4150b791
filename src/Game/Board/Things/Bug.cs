/*
 * Gives bad bugs their look and reactions, lets good and bad bugs jump after a move, and reads the
 * settings of both from the level. MoveBugs picks the kinds that may jump, and MoveBug counts down
 * on the pieces themselves, pairs due bugs with targets and then settles the board. BadBugWays
 * changes only the figure's parts, apart from the counter and the laugh flag that it keeps in
 * Creatures. The intervals that ReadBugs stores there drive the countdown, and 0 keeps a kind from
 * jumping.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Bad bugs, and the moves of good and bad ones.</summary>
public sealed partial class Creatures
{
    /// <summary>
    /// The first bad bug to take off sets devilMoveSoundPlayed, and MoveBug clears it after the
    /// jumps. In between it keeps further bugs of the same wave from laughing.
    /// </summary>
    public bool angelMoveSoundPlayed, devilMoveSoundPlayed;
    public int bugNegCounter;

    /// <summary>Moves between two jumps.</summary>
    public int negBugInterval;

    private const string BadBugFigure = "Devil/negative bug animation";

    private sealed class BadBugWays : Creature
    {
        internal override string Mark => ",bugN";

        internal override string SmallFigure => "DevilSmall";

        internal override int Interval(GamePlay board) => board.Creatures.negBugInterval;

        internal override void Dress(GamePlay board, SceneObject creature, bool fromEgg)
        {
            var look = GamePlay.Dress(creature, "Popups/Devil", "Devil", new Vector3(0, 0, -2));
            if (look == null) return;
            foreach (var part in (string[])["negative bug animation", "devil egg break"]) look.ShowPart(part, true);
            foreach (var part in (string[])["egg", "body/eggshell", "body/UpperPart"]) look.ShowPart(part, false);
        }

        internal override void Hurt(GamePlay board, SceneObject creature, BlockManager cell)
        {
            if (creature.Find(BadBugFigure) is not { } figure) return;
            // A figure without this part counts as awake.
            var isAsleep = figure.Find("negative Zzz") is { ActiveSelf: true };
            if (figure.Find(isAsleep ? "sleepHit" : "awakHit") is { } face && face.Get<SpriteView>() is var flash && flash != null)
            {
                // An earlier hit has left the face faded out, so it must be made opaque again
                // before it can fade. It is gone after 0.51 seconds.
                flash.Color = Color.White;
                flash.DoFade(0, 0.3f).SetDelay(0.21f).SetEase(Ease.Linear);
            }

            figure.ShowPart("bulb1", false);
            figure.ShowPart("bulb2", true);
        }

        internal override void Recover(GamePlay board, SceneObject creature)
        {
            if (creature.Find(BadBugFigure) is { } figure) board.StartRoutine(Cure(figure));
        }

        internal override void CountBeaten(GamePlay board, SceneObject creature) => board.Creatures.bugNegCounter++;

        internal override IEnumerator<Wait> Leave(GamePlay board, SceneObject figure, BlockManager cell)
        {
            var height = figure.Position.Y;
            figure.ShowPart("negative-demon-fly", true);
            figure.DoScale(1.3f, 0.5f).SetEase(Ease.Linear);
            figure.DoMoveY(height + 0.6f, 0.4f).SetEase(Ease.Linear);
            yield return Wait.Seconds(0.4f);
            // The figure may have been removed during the wait. The routine ends as the fall
            // begins; the figure is destroyed 1.5 seconds later, when the fall is complete.
            if (figure != null) figure.DoMoveY(-10, 1.5f).SetEase(Ease.InCubic).OnComplete(() => board.Creatures.destroyBug(figure));
        }

        internal override void ShowTakeOff(GamePlay board, SceneObject creature, Vector3 place)
        {
            if (!board.Creatures.devilMoveSoundPlayed)
            {
                board.Creatures.devilMoveSoundPlayed = true;
                if (board.Spiders.spiderLaugh) ShowFace(creature, laughs: true);
            }

            ParticleSpawner.ParticlePool.Spawn("devil move", position: place with { Z = -6 });
            creature.ShowPart("Devil/negative-demon-fly", true);
        }

        internal override void ShowLanding(GamePlay board, SceneObject creature)
        {
            // With an interval of 1 the bug jumps again after the next move, so it does not go
            // back to idle.
            if (board.Creatures.negBugInterval != 1)
            {
                creature.ShowPart("Devil/negative-demon-move", false);
                Trigger(creature.Find("Devil"), "negative bug animation", "TransitToIdle");
            }

            ShowFace(creature, laughs: false);
        }

        internal override void Settle(SceneObject creature) => creature.ShowPart("Devil/negative-demon-fly", false);

        private static IEnumerator<Wait> Cure(SceneObject figure)
        {
            var cure = AddPart(figure, "Particles/Prefabs/relife bug", "relife bug", new Vector3(0, -0.3f, -0.2f));
            yield return Wait.Seconds(0.8f);
            if (figure == null) yield break;
            figure.ShowPart("bulb1", true);
            figure.ShowPart("bulb2", false);
            yield return Wait.Seconds(0.3f);
            // The effect outlasts the change of lamps by 0.3 seconds, 1.1 in all.
            Destroy(cure);
        }

        private static void ShowFace(SceneObject creature, bool laughs)
        {
            if (creature.Find(BadBugFigure) is not { } figure) return;
            figure.ShowPart("had-11", !laughs);
            figure.ShowPart("UpperPart_laugh", laughs);
        }
    }

    internal IEnumerator<Wait> MoveBugs()
    {
        // MoveBug compares these numbers with the creature's type, so good and bad must equal
        // GoodBug and BadBug.
        const int all = -1, good = 1, bad = 0;
        if (!IsUndecided || (posBugInterval == 0 && negBugInterval == 0)) yield break;
        var which = posBugInterval == 0 ? bad : negBugInterval == 0 ? good : all;
        yield return StartRoutine(MoveBug(which));
        MoveBugWings(which);
    }

    /// <param name="mode">1 good bugs, 0 bad ones, -1 all.</param>
    private IEnumerator<Wait> MoveBug(int mode)
    {
        const int all = -1;
        List<BlockManager> due = [];
        foreach (var cell in _BlockList.SelectMany(row => row))
        {
            // Under snow they keep their countdown.
            if (cell._BlockType == CellCode.Snow || !HoldsKind(cell, ObjectKind.Bug)) continue;
            var type = cell._Candy!.CountOf(CreatureType);
            if (type is not (BadBug or GoodBug)) continue;
            // A missing countdown is read as 0, which makes the bug due at once. With an interval
            // of 3 the count goes 3, 2, 1, and the third move sets it back to 3 and makes the bug
            // due.
            var left = (cell._Candy!.CountOf(Countdown) ?? 0) - 1;
            cell._Candy!.SetCount(Countdown, left > 0 ? left : WaysOf(cell._Candy!).Interval(Board));
            if (left <= 0 && (mode == all || mode == type)) due.Add(cell);
        }

        var targets = CreatureTargets();
        // Either all due bugs jump or none. The countdowns have already begun anew, so bugs
        // without enough targets wait a full interval.
        if (due.Count == 0 || targets.Count < due.Count) yield break;
        ShuffleGenericList(due);
        ShuffleGenericList(targets);
        // The jumps run side by side; the fixed wait below stands in for waiting on them.
        for (var i = 0; i < due.Count; i++) StartRoutine(SwipeBug(due[i], targets[i]));
        yield return Wait.Seconds(0.74f);
        devilMoveSoundPlayed = false;
        yield return StartRoutine(UpdateMatchBlocks(0, false, 0));
        yield return StartRoutine(CheckAllAffectedColumns(true));
    }
}

/// <summary>What levels say of it.</summary>
public partial class LevelReader
{
    /// <summary>As levels write them; the first one stands for none.</summary>
    internal static readonly string[] Colours = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    private void ReadBugs()
    {
        var board = Board;
        // Without an entry good bugs get 2, while bad ones keep the interval they have.
        board.Creatures.posBugInterval = document.Int("posBugMove", 2);
        board.Creatures.negBugInterval = document.Int("negBugMove", board.Creatures.negBugInterval);
        // The counts are copied only if good bugs have surprises, under names such as
        // "blueMoveCount" or "redGiftCount". Names that the level lacks leave CandyData as it is.
        if (ReadChances("PosBugSurprise", ref board.Surprises.posBugSurprise, ref board.Surprises.posBugSurpriseProb))
        {
            // The counts of honey jars are fields of their own and have been read with those of the board's objects.
            foreach (var name in Colours.Select(colour => colour + "MoveCount").Append("partypackCount")
                .Concat(Colours.Select(colour => colour + "GiftCount")).Concat(Colours.Select(colour => colour + "TimeCount")))
                if (document.Has(name)) board.CandyData[name] = document.Text(name);
        }

        ReadChances("NegBugSurprise", ref board.Surprises.negBugSurprise, ref board.Surprises.negBugSurpriseProb);
    }
}
