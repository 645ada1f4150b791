using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Where an effect has been lately, by the age that it had there; one place for each frame that was looked at.
/// </summary>
internal sealed class PositionHistory
{
    private const int MaxPositions = 64;

    /// <summary>The oldest first.</summary>
    private readonly List<(float Age, Vector3 Place)> places = [];

    internal void Clear() => places.Clear();

    internal void Add(float age, Vector3 place)
    {
        if (places.Count > 0 && places[^1].Age >= age)
            return;
        // At once, so that later frames allocate nothing.
        places.EnsureCapacity(MaxPositions);
        if (places.Count == MaxPositions)
            places.RemoveAt(0);
        places.Add((age, place));
    }

    /// <summary>
    /// Where it was at an age, between two known places if the age is between theirs; none if nothing is known.
    /// </summary>
    internal Vector3? Find(float age)
    {
        if (places.Count == 0)
            return null;
        var after = places.Count - 1;
        while (after > 0 && places[after - 1].Age > age)
            after--;
        var (nextAge, nextPlace) = places[after];
        if (after == 0)
            return nextPlace;
        var (lastAge, lastPlace) = places[after - 1];
        var share = Math.Clamp((age - lastAge) / (nextAge - lastAge), 0, 1);
        return Vector3.Lerp(lastPlace, nextPlace, share);
    }
}
