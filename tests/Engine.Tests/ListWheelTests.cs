using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>The wheel of the mouse moves the list below the pointer.</summary>
public sealed class ListWheelTests : ScrollListTest
{
    [Fact]
    public void The_wheel_lets_a_list_glide_to_its_edges()
    {
        var (view, content, _) = List();
        for (var i = 0; i < 3; i++)
        {
            Input.Wheel(PixelOf(view.Object), -1);
            Stage.Step();
        }

        Assert.InRange(content.AnchoredPosition.Y, 20, 100);
        Stage.Run(0.5f);
        Assert.Equal(180, content.AnchoredPosition.Y, 0.1f);
        Input.Wheel(PixelOf(view.Object), -30);
        for (var i = 0; i < 60; i++)
        {
            Stage.Step();
            Assert.InRange(content.AnchoredPosition.Y, 180, 600.1f);
        }

        Assert.Equal(600, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>
    /// A ground is a button behind a window, which closes it when pressed. It has no look of its own for that.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void The_wheel_reaches_a_list_behind_a_button_but_not_behind_a_ground(
        bool pressedLook,
        bool hasPicture,
        bool moves
    )
    {
        var (_, content, _) = List();
        if (hasPicture)
            Box("window", Vector2.Zero, new Vector2(100, 100)).Add<ImageView>();
        var button = Element<Button>("above", 0, 50);
        button.PressedLook = pressedLook;
        Input.Wheel(PixelOf(button.Object), -1);
        Stage.Run(0.5f);
        Assert.Equal(moves, content.AnchoredPosition != Vector2.Zero);
    }
}
