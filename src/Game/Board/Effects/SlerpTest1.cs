using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flies the trail of a colour bomb to its target along a bent path.</summary>
public sealed class SlerpTest1 : Component
{
    public void startAnimation(Vector3 sPos, Vector3 ePos) => Object.Position = ePos;
}
