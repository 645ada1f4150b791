using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the method that ends a flight what has arrived, and where.</summary>
/// <param name="FlyingCopy">Whoever takes it in removes it. None if nothing was to be seen in the air.</param>
/// <param name="Target">The icon of a goal, the number on a jar, or the boss. It may be gone by now.</param>
/// <param name="Count">How many sweets it stands for, where a number counts down by them.</param>
public sealed record FlightArrival(SceneObject? FlyingCopy, SceneObject? Target, int Count = 0);
