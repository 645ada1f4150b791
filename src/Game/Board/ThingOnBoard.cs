using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What things may do besides: goals, flights, sounds.</summary>
public partial class GamePlay
{
    /// <summary>A kind of thing of one board. Its fields are its own; its routines run on the board, and end with it.</summary>
    public abstract class ThingOnBoard : PartOfBoard
    {
        protected bool IsOpen(int objective) => Board.Goals.IsOpen(objective);

        protected bool IsOrdered(int order) => Board.Goals.IsOrdered(order);

        protected BlockManager? returnBlockForCandy(SceneObject? candy) => Grid.returnBlockForCandy(candy);

        protected IEnumerator<Wait> RecycleThisCandy(SceneObject? candy) => Board.SpareSweets.RecycleThisCandy(candy, doAnim: false);

        /// <summary>What was hidden in a thing takes its place, in front of a dark board.</summary>
        protected IEnumerator<Wait> Unpack(BlockManager cell, int power)
        {
            StartRoutine(Board.Spotlight.BlackBgAnimForSurprise());
            BecomeSweet(cell._Candy!);
            return BecomeSpecial(cell, power);
        }

        protected string StartCount(int? fromTop, string given, List<int> ofLevel, string usual = DefaultCount) => Board.StartCount(fromTop, given, ofLevel, usual);

        protected SceneObject? SpawnLargeObject(string template, string name, BlockManager first, (int Row, int Column)[] shape) => Board.SpawnLargeObject(template, name, first, shape);

        protected SceneObject? IconOf(int order) => Board.Goals.IconOf(order);

        /// <param name="row">Of <see cref="ObjectiveRow"/>.</param>
        protected SceneObject? IconOf(string row) => Board.Goals.IconOf(row);

        protected void SendToGoal(SceneObject flying, SceneObject icon, Vector3[] path, float time, Ease ease, Action<collectCandyComplete> arrival) =>
            Board.GoalFlights.SendToGoal(flying, icon, path, time, ease, arrival);

        protected SceneObject? SendSmall(BlockManager cell, int order, string template, float time, Action<collectCandyComplete> arrival,
            float delay = 0, float below = 0.3f, bool alwaysFlies = false) =>
            Board.GoalFlights.SendSmall(cell, order, template, time, arrival, delay, below, alwaysFlies);

        protected SceneObject? SmallCopy(SceneObject candy, float depth, bool themed) => Board.GoalFlights.SmallCopy(candy, depth, themed);

        protected void GrowInFlight(SceneObject copy) => Board.GoalFlights.GrowInFlight(copy, 0.7f);

        protected void EndFlight(collectCandyComplete landing, string trigger = GoalFlights.IconPop) => Board.GoalFlights.EndFlight(landing, trigger);

        protected string? getSound(string type, string name) => Board.BoardSounds.getSound(type, name);

        protected void LoadSoundPrefeb(string name) => Board.BoardSounds.LoadSoundPrefeb(name);
    }
}
