using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The base of all things that can lie on a board, such as frogs and jars.</summary>
public partial class Board
{
    /// <summary>
    /// All things of one kind on a board. Besides what every part of the board may do, they have goals, flights and
    /// sounds.
    /// </summary>
    public abstract class ThingOnBoard : PartOfBoard
    {
        protected bool IsOpen(int objective) => Board.Goals.IsOpen(objective);

        protected bool IsOrdered(int order) => Board.Goals.IsOrdered(order);

        protected Cell? FindCell(SceneObject? piece) => Grid.FindCell(piece);

        protected IEnumerator<Wait> RecyclePiece(SceneObject? piece) =>
            Board.SpareSweets.RecyclePiece(piece, isAnimated: false);

        /// <summary>A special that was hidden in a thing takes its place, while the board is dark.</summary>
        protected IEnumerator<Wait> Unpack(Cell cell, int special)
        {
            StartRoutine(Board.Spotlight.DimForGift());
            BecomeSweet(cell.Piece!);
            return BecomeSpecial(cell, special);
        }

        protected string StartCount(int? fromTop, string given, List<int> ofLevel, string usual = DefaultCount) =>
            Board.StartCount(fromTop, given, ofLevel, usual);

        protected SceneObject? SpawnLargeThing(
            string template,
            string name,
            Cell first,
            (int Row, int Column)[] shape
        ) => Board.SpawnLargeThing(template, name, first, shape);

        protected SceneObject? IconOf(int order) => Board.Goals.IconOf(order);

        /// <param name="row">Of <see cref="ObjectiveRow"/>.</param>
        protected SceneObject? IconOf(string row) => Board.Goals.IconOf(row);

        protected void SendToGoal(
            SceneObject flying,
            SceneObject icon,
            Vector3[] path,
            float time,
            Ease ease,
            Action<FlightArrival> arrival
        ) => Board.GoalFlights.SendToGoal(flying, icon, path, time, ease, arrival);

        protected SceneObject? SendSmall(
            Cell cell,
            int order,
            string template,
            float time,
            Action<FlightArrival> arrival,
            float delay = 0,
            float below = 0.3f,
            bool alwaysFlies = false
        ) => Board.GoalFlights.SendSmall(cell, order, template, time, arrival, delay, below, alwaysFlies);

        protected SceneObject? SmallCopy(SceneObject piece, float depth, bool themed) =>
            Board.GoalFlights.SmallCopy(piece, depth, themed);

        protected void GrowInFlight(SceneObject copy) => Board.GoalFlights.GrowInFlight(copy, 0.7f);

        protected void EndFlight(FlightArrival landing, string trigger = GoalFlights.IconPop) =>
            Board.GoalFlights.EndFlight(landing, trigger);

        /// <summary>
        /// Sounds of <see cref="StartClipOnce"/> in this step. Not private, or the board would not find it to clear it.
        /// </summary>
        [PerStep]
        private protected readonly List<string> ClipsHeardInStep = [];

        /// <summary>Of several things of a kind that do the same in one step, only the first one is heard.</summary>
        protected void StartClipOnce(string clip, bool limit = false)
        {
            if (ClipsHeardInStep.AddOnce(clip))
                StartClip(clip, limit: limit);
        }

        protected string? GetSound(string type, string name) => Board.BoardSounds.GetSound(type, name);

        protected void LoadSoundSet(string name) => Board.BoardSounds.LoadSoundSet(name);
    }
}
