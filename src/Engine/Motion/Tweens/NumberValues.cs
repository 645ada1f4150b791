using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Plain numbers from one to another, each of which is handed to a method of the game. As tweens know vectors only, all
/// parts of the vector are the number.
/// </summary>
internal sealed class NumberValues : TweenValues
{
    private readonly EngineObject? owner;
    private readonly Action<Vector4> write;

    /// <param name="owner">For messages: whose tween it is; none if it belongs to nothing.</param>
    internal NumberValues(EngineObject? owner, float from, float to, Action<Vector4> write)
    {
        this.owner = owner;
        this.write = write;
        Start = new Vector4(from);
        End = new Vector4(to);
    }

    internal override TweenChannel Channel => TweenChannel.Value;

    protected override void Write(Vector4 value)
    {
        try
        {
            write(value);
        }
        catch (Exception e)
        {
            // The tween goes on, and calls back at its end.
            Log.Fault(e, $"Tween value on {(owner as SceneObject)?.Path}");
        }
    }
}
