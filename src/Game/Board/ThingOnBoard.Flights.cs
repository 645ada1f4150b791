using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

public partial class Board
{
    /// <summary>The goals of things, and how a collected thing flies to the icon of its goal.</summary>
    public abstract partial class ThingOnBoard
    {
        protected bool IsOpen(int objective) => Board.Goals.IsOpen(objective);

        protected bool IsOrdered(int order) => Board.Goals.IsOrdered(order);

        protected SceneObject? IconOf(int order) => Board.Goals.IconOf(order);

        /// <param name="row">Of <see cref="ObjectiveRow"/>.</param>
        protected SceneObject? IconOf(string row) => Board.Goals.IconOf(row);

        // ---- Copies that fly in place of a piece ----

        /// <inheritdoc cref="GoalFlights.SmallCopy"/>
        protected SceneObject? SmallCopy(SceneObject piece, float depth, bool themed) =>
            Board.GoalFlights.SmallCopy(piece, depth, themed);

        /// <inheritdoc cref="GoalFlights.GrowInFlight"/>
        protected void GrowInFlight(SceneObject copy) => Board.GoalFlights.GrowInFlight(copy, time: 0.7f);

        // ---- A flight, and its end ----

        /// <inheritdoc cref="GoalFlights.SendSmall"/>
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

        /// <inheritdoc cref="GoalFlights.SendToGoal"/>
        protected void SendToGoal(
            SceneObject flying,
            SceneObject icon,
            Vector3[] path,
            float time,
            Ease ease,
            Action<FlightArrival> arrival
        ) => Board.GoalFlights.SendToGoal(flying, icon, path, time, ease, arrival);

        /// <inheritdoc cref="GoalFlights.EndFlight"/>
        protected void EndFlight(FlightArrival landing, string trigger = GoalFlights.IconPop) =>
            Board.GoalFlights.EndFlight(landing, trigger);
    }
}
