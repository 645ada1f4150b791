using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>Draws what the scene shows, in the order that the scene gives.</summary>
internal sealed class SceneRenderer
{
    /// <summary>In frames. The window opens with a whole picture, but does not wait for ever.</summary>
    private const int LongestOpening = 60;

    /// <summary>
    /// The size for which an upright interface is laid out, in its own units. A wide window counts as half as high,
    /// though it shows more: so new pictures get a little sharper than needed.
    /// </summary>
    private const float InterfaceWidth = 640,
        InterfaceHeight = 1136;

    private static readonly Xna.Color Background = new(0x2c, 0x20, 0x52);

    private readonly GraphicsDevice device;
    private readonly DrawList list = new();
    private readonly TexturePages pages;
    private readonly QuadBatch batch;
    private readonly PictureStore pictures;
    private readonly SpriteRenderer spriteRenderer;
    private readonly WallpaperRenderer wallpaperRenderer;
    private readonly ImageRenderer imageRenderer;
    private readonly ParticleRenderer particleRenderer;
    private readonly TrailRenderer trailRenderer;
    private readonly TextRenderer textRenderer;

    private readonly VisiblePart visible;

    /// <summary>The scene has been seen. Until then the window shows the background alone.</summary>
    private bool isRevealed;

    /// <summary>
    /// Of the pictures far outside the visible part that have never been drawn, the nearest one in this frame, and its
    /// distance in pixels: <see cref="DrawAhead"/> makes it ready.
    /// </summary>
    private (ImageView? View, float Distance) nearestUnseen;

    internal SceneRenderer(GraphicsDevice device, string? cacheFolder)
    {
        this.device = device;
        pages = new TexturePages(device);
        batch = new QuadBatch(device);
        visible = new VisiblePart(device, batch);
        Cache = new PictureCache(cacheFolder);
        pictures = new PictureStore(pages, Cache);
        spriteRenderer = new SpriteRenderer(batch, pages, pictures);
        wallpaperRenderer = new WallpaperRenderer(batch, pages, pictures);
        imageRenderer = new ImageRenderer(batch, pages, pictures);
        particleRenderer = new ParticleRenderer(batch, pages, pictures);
        trailRenderer = new TrailRenderer(batch, pages, pictures);
        textRenderer = new TextRenderer(batch, pages);
    }

    internal PictureCache Cache { get; }

    /// <summary>Everything that the last frame wanted to show was there.</summary>
    internal bool IsComplete => pictures.Waiting == 0;

    internal ITextMeasure TextMeasure => textRenderer;

    internal int Items => list.Count;

    internal int Calls => batch.Calls;

    internal void Draw(Stage stage)
    {
        pages.Frame++;
        pictures.BeginFrame(PixelsPerInterfaceUnit(stage.View), isCovered: !isRevealed);
        device.Clear(Background);
        list.Collect(stage);
        var toWindow = WorldToWindow(stage.View);
        DrawItems(toWindow);
        pictures.EndFrame();
        if (isRevealed)
            DrawAhead(toWindow);
        else
            TryReveal();
    }

    private static float PixelsPerInterfaceUnit(Engine.Viewport view) =>
        MathF.Min(
            view.Pixels.X / InterfaceWidth,
            view.Pixels.Y / (view.IsPortrait ? InterfaceHeight : InterfaceHeight / 2)
        );

    private void DrawItems(in Matrix3x2 toWindow)
    {
        batch.Begin();
        visible.Begin();
        nearestUnseen = (null, float.PositiveInfinity);
        foreach (ref readonly var item in list.Items)
        {
            visible.ClipTo(item.Clip, toWindow);
            if (visible.FarDistanceOf(item, toWindow) is { } distance)
            {
                ChooseNearest(item, distance);
                continue;
            }

            try
            {
                DrawVisual(item, toWindow);
            }
            catch (Exception e)
            {
                // One odd text or picture must not take the window with it.
                Log.ErrorOnce($"{item.Visual.Object.Path} cannot be shown: {e}");
            }
        }

        batch.Flush();
    }

    private void ChooseNearest(in DrawItem item, float distance)
    {
        if (distance < nearestUnseen.Distance && item.Visual is ImageView image && imageRenderer.IsNew(image))
            nearestUnseen = (image, distance);
    }

    /// <summary>Makes the next picture ready that may soon come into sight, if there is nothing else to do.</summary>
    private void DrawAhead(in Matrix3x2 toWindow)
    {
        if (nearestUnseen.View is { } next && pictures.IsIdle)
            imageRenderer.DrawAhead(next, new DrawContext(next.Object.WorldMatrix * toWindow, alpha: 1, brightness: 1));
    }

    private void TryReveal()
    {
        // The pages count all frames since the window opened.
        isRevealed = IsComplete || pages.Frame > LongestOpening;
        if (!isRevealed)
            device.Clear(Background);
    }

    private void DrawVisual(in DrawItem item, in Matrix3x2 toWindow)
    {
        var context = new DrawContext(item.World * toWindow, item.Alpha, item.Brightness);
        switch (item.Visual)
        {
            case SpriteView sprite:
                spriteRenderer.Draw(sprite, context);
                break;
            case ImageView image:
                imageRenderer.Draw(image, context);
                break;
            case WallpaperView wallpaper:
                wallpaperRenderer.Draw(wallpaper, context);
                break;
            case TextView text:
                textRenderer.Draw(text, context);
                break;
            case ParticleView particles:
                particleRenderer.Draw(particles, context);
                break;
            case TrailView trail:
                // A trail lies in the world, where its object was.
                trailRenderer.Draw(trail, new DrawContext(toWindow, item.Alpha, item.Brightness));
                break;
        }
    }

    /// <summary>From world units, y upward, to window pixels, y downward.</summary>
    private static Matrix3x2 WorldToWindow(Engine.Viewport view)
    {
        var scale = view.PixelsPerUnit;
        return new Matrix3x2(
            scale,
            0,
            0,
            -scale,
            view.Pixels.X / 2 - view.Center.X * scale,
            view.Pixels.Y / 2 + view.Center.Y * scale
        );
    }

    /// <summary>A picture in a given width; none if it cannot be drawn. For any thread.</summary>
    internal Bitmap? RenderPicture(string picture, int width)
    {
        if (PictureCatalog.Find(picture) is not { } info)
            return null;
        using var drawing = new OpenDrawing(info, Cache);
        return drawing.Draw(width / info.Size.X);
    }
}
