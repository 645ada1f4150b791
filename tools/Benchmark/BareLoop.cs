using Microsoft.Xna.Framework.Graphics;
using Pelloria.Desktop;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// Draws sprites with the graphics library alone, as fast as that can be: all that the game works out in each frame is
/// worked out beforehand. <see cref="DrawingRuns"/> compares the game's renderer with it.
/// </summary>
internal sealed class BareLoop
{
    private readonly GraphicsDevice device;
    private readonly SpriteBatch batch;
    private readonly TexturePages pages;
    private readonly PictureStore pictures;
    private readonly List<Sprite> sprites = [];

    /// <param name="Part">The pixels of the texture that show the picture.</param>
    /// <param name="Middle">In pixels of the window, from its upper left corner.</param>
    /// <param name="Scale">Window pixels for each pixel of the texture.</param>
    private sealed record Sprite(Texture2D Texture, Xna.Rectangle Part, Xna.Vector2 Middle, float Scale);

    internal BareLoop(GraphicsDevice device)
    {
        this.device = device;
        batch = new SpriteBatch(device);
        pages = new TexturePages(device);
        pictures = new PictureStore(pages, new PictureCache(null));
    }

    /// <summary>All pictures were there at the last <see cref="Prepare"/>.</summary>
    internal bool IsReady => sprites.Count > 0;

    /// <summary>
    /// Takes over what these objects show, and where. Other threads draw the pictures, so the first calls may not find
    /// all of them.
    /// </summary>
    internal void Prepare(IEnumerable<SceneObject> objects, Engine.Viewport view)
    {
        pages.Frame++;
        pictures.EndFrame();
        pictures.BeginFrame(pixelsPerUnit: 1, isCovered: false);
        sprites.Clear();
        foreach (var item in objects)
        {
            if (TryMakeSprite(item, view) is not { } sprite)
            {
                sprites.Clear();
                return;
            }

            sprites.Add(sprite);
        }
    }

    private Sprite? TryMakeSprite(SceneObject item, Engine.Viewport view)
    {
        const int drawingWidth = 100;
        // Window pixels for each unit of the drawing.
        var scale = item.LocalScale.X * SpriteView.UnitsPerPoint * view.PixelsPerUnit;
        if (pictures.Get(item.Require<SpriteView>().Sprite).GetRegion(scale, pages.Frame) is not { } region)
            return null;
        var (width, height) = (region.Page.Width, region.Page.Height);
        var part = new Xna.Rectangle(
            (int)(region.Left * width),
            (int)(region.Top * height),
            (int)((region.Right - region.Left) * width),
            (int)((region.Bottom - region.Top) * height)
        );
        var middle = view.ToPixel(new System.Numerics.Vector2(item.Position.X, item.Position.Y));
        return new Sprite(
            region.Page.Texture,
            part,
            new Xna.Vector2(middle.X, view.Pixels.Y - middle.Y),
            drawingWidth * scale / part.Width
        );
    }

    internal void Draw()
    {
        device.Clear(Xna.Color.Black);
        batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
        foreach (var sprite in sprites)
            batch.Draw(
                sprite.Texture,
                sprite.Middle,
                sprite.Part,
                Xna.Color.White,
                rotation: 0,
                origin: new Xna.Vector2(sprite.Part.Width / 2f, sprite.Part.Height / 2f),
                sprite.Scale,
                SpriteEffects.None,
                layerDepth: 0
            );
        batch.End();
    }
}
