using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the method that ends a flight what has arrived, and where.</summary>
/// <param name="FlyingCopy">What was seen flying. The method has to remove it. None if nothing was seen.</param>
/// <param name="Target">The icon of a goal, or a jar. It may be gone by now.</param>
/// <param name="Count">For a jar: by how many its number falls. Otherwise 0.</param>
public sealed record FlightArrival(SceneObject? FlyingCopy, SceneObject? Target, int Count = 0);
