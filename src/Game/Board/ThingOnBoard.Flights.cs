using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

public partial class Board
{
    /// <summary>
    /// What things ask most often of <see cref="Goals"/> and <see cref="GoalFlights"/>, in short: whether they are
    /// wanted, and how a collected thing flies to the icon of its goal.
    /// </summary>
    public abstract partial class ThingOnBoard
    {
        /// <param name="objective">Of <see cref="Objective"/>.</param>
        protected bool IsOpen(int objective) => Board.Goals.IsOpen(objective);

        /// <param name="order">Of <see cref="OrderId"/>.</param>
        protected bool IsOrdered(int order) => Board.Goals.IsOrdered(order);

        /// <param name="order">Of <see cref="OrderId"/>.</param>
        protected SceneObject? IconOf(int order) => Board.Goals.IconOf(order);

        /// <param name="row">Of <see cref="ObjectiveRow"/>.</param>
        protected SceneObject? IconOf(string row) => Board.Goals.IconOf(row);

        // ---- Copies that fly in place of a piece ----

        /// <summary>A copy of a sweet at its place. The sweet itself is hidden.</summary>
        /// <param name="depth">Z of the copy: the lower, the nearer to the player.</param>
        /// <param name="themed">In special episodes one colour has other pictures. The copy shows them, too.</param>
        protected SceneObject? SmallCopy(SceneObject piece, float depth, bool themed) =>
            Board.GoalFlights.SmallCopy(piece, depth, themed);

        /// <summary>The copy comes nearer, and then gets as small as the icon that it flies to.</summary>
        protected void GrowInFlight(SceneObject copy) => Board.GoalFlights.GrowInFlight(copy, time: 0.7f);

        // ---- A flight, and its end ----

        /// <summary>A small copy of what was on the cell flies to its goal, if the level orders it.</summary>
        /// <param name="arrival">Ends the flight, mostly with <see cref="EndFlight"/>.</param>
        /// <param name="below">How far below the middle of the icon it lands.</param>
        /// <param name="alwaysFlies">Also when there are enough of them.</param>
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

        /// <summary>Flies something to its goal. The level is not lost while it is in the air.</summary>
        /// <param name="arrival">Ends the flight, mostly with <see cref="EndFlight"/>.</param>
        protected void SendToGoal(
            SceneObject flying,
            SceneObject icon,
            Vector3[] path,
            float time,
            Ease ease,
            Action<FlightArrival> arrival
        ) => Board.GoalFlights.SendToGoal(flying, icon, path, time, ease, arrival);

        /// <summary>The usual end of a flight: the icon answers, and what has flown there is gone.</summary>
        /// <param name="trigger">Movement of the icon.</param>
        protected void EndFlight(FlightArrival landing, string trigger = GoalFlights.IconPop) =>
            Board.GoalFlights.EndFlight(landing, trigger);
    }
}
