namespace Pelloria.Game;

/// <summary>A short movement of a <see cref="ClipActor"/> that leaves it as it was.</summary>
/// <param name="Start">Seconds from the clip's beginning.</param>
/// <param name="Length">Seconds.</param>
/// <param name="Amount">How far the movement goes: its height or its angle.</param>
public readonly record struct ClipMove(float Start, float Length, float Amount)
{
    /// <param name="time">Seconds from the clip's beginning.</param>
    /// <param name="curve">Turns the progress of the movement, from 0 to 1, into a factor for its amount. It begins and
    /// ends with 0, or the actor would jump.</param>
    /// <returns>How far the movement has gone at that time; 0 before and after it.</returns>
    public float At(float time, Func<float, float> curve)
    {
        var isMoving = time > Start && time < Start + Length;
        return isMoving ? Amount * curve((time - Start) / Length) : 0;
    }
}
