using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A virtual screen that is stretched over the window. In every step it calls the method "OnGui" of a component beside
/// it, which draws with <see cref="Gui"/>.
/// </summary>
public sealed class GuiLayer : Component
{
    /// <summary>The pass of the layer that is drawn right now.</summary>
    private static GuiPass? current;

    private GuiPass? ownPass;

    /// <summary>Size of the virtual screen in points.</summary>
    public Vector2 ScreenSize { get; set; } = new(480, 320);

    internal static GuiPass Pass => current ?? throw new InvalidOperationException("Gui is only there during OnGui");

    protected internal override void OnFrame()
    {
        var view = Stage.Current.View;
        var size = view.Pixels / view.PixelsPerUnit;
        Object.GetOrAddRect().SetSize(ScreenSize);
        Object.LocalScale = new Vector3(size / ScreenSize, 1);
        Object.Position = new Vector3(view.Center, Object.Position.Z);
        ownPass ??= new GuiPass(new GuiGroup(Object));
        current = ownPass;
        ownPass.Begin(ScreenSize);
        try
        {
            if (!Object.Call("OnGui"))
                Log.WarnOnce($"Nothing on {Object.Path} has the method \"OnGui\"");
        }
        finally
        {
            ownPass.End();
            current = null;
        }
    }
}
