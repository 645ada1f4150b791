using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>
/// Collects four-cornered pieces of texture pages in window pixels and hands them to the graphics card in as few calls
/// as the order of drawing allows. Allocates nothing once it runs.
/// </summary>
internal sealed class QuadBatch
{
    private const int MostQuads = 4096;

    private readonly GraphicsDevice device;
    private readonly SpriteEffect effect;
    private readonly VertexPositionColorTexture[] corners = new VertexPositionColorTexture[MostQuads * 4];
    private readonly short[] indices = new short[MostQuads * 6];
    private readonly RasterizerState cutting = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private TexturePage? page;
    private int count;

    internal QuadBatch(GraphicsDevice device)
    {
        this.device = device;
        effect = new SpriteEffect(device);
        for (var i = 0; i < MostQuads; i++)
        {
            var first = i * 4;
            ReadOnlySpan<int> order = [first, first + 1, first + 2, first + 2, first + 1, first + 3];
            for (var k = 0; k < 6; k++)
                indices[i * 6 + k] = (short)order[k];
        }
    }

    /// <summary>Calls to the graphics card since the frame began.</summary>
    internal int Calls { get; private set; }

    internal int Quads { get; private set; }

    internal void Begin()
    {
        Calls = Quads = 0;
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.RasterizerState = cutting;
        device.ScissorRectangle = device.Viewport.Bounds;
    }

    /// <summary>Cuts what follows to a rectangle of the window.</summary>
    internal void Cut(Xna.Rectangle area)
    {
        if (device.ScissorRectangle == area)
            return;
        Flush();
        device.ScissorRectangle = area;
    }

    /// <summary>Adds a piece whose corners are the images of the rectangle between two local points.</summary>
    internal void Add(TextureRegion region, in Matrix3x2 place, Vector2 from, Vector2 to, Xna.Color color) =>
        Add(region, place, from, to, region.Left, region.Top, region.Right, region.Bottom, color);

    /// <param name="from">Corner with the first texture place, usually the upper left one.</param>
    internal void Add(
        TextureRegion region,
        in Matrix3x2 place,
        Vector2 from,
        Vector2 to,
        float left,
        float top,
        float right,
        float bottom,
        Xna.Color color
    )
    {
        var at = Take(region.Page);
        // Written out: this is the innermost loop of the whole window.
        float x0 = from.X * place.M11 + place.M31,
            x1 = to.X * place.M11 + place.M31;
        float y0 = from.X * place.M12 + place.M32,
            y1 = to.X * place.M12 + place.M32;
        float dx0 = from.Y * place.M21,
            dx1 = to.Y * place.M21;
        float dy0 = from.Y * place.M22,
            dy1 = to.Y * place.M22;
        Set(ref corners[at], x0 + dx0, y0 + dy0, left, top, color);
        Set(ref corners[at + 1], x1 + dx0, y1 + dy0, right, top, color);
        Set(ref corners[at + 2], x0 + dx1, y0 + dy1, left, bottom, color);
        Set(ref corners[at + 3], x1 + dx1, y1 + dy1, right, bottom, color);
    }

    /// <summary>Adds any four-cornered piece; the corners go zigzag, places in window pixels.</summary>
    internal void Add(
        TexturePage on,
        ReadOnlySpan<Vector2> places,
        ReadOnlySpan<Vector2> textures,
        Xna.Color first,
        Xna.Color last
    )
    {
        var at = Take(on);
        for (var i = 0; i < 4; i++)
            Set(ref corners[at + i], places[i].X, places[i].Y, textures[i].X, textures[i].Y, i < 2 ? first : last);
    }

    internal void Flush()
    {
        if (count == 0 || page is null)
            return;
        // Making a page or writing to one changes what is bound behind the library's back: bind anew each time.
        device.Textures[0] = null;
        effect.Parameters["Texture"].SetValue(page.Texture);
        foreach (var pass in effect.CurrentTechnique.Passes)
        {
            pass.Apply();
            device.Textures[0] = page.Texture;
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 0, count * 4, indices, 0, count * 2);
        }

        Calls++;
        Quads += count;
        count = 0;
    }

    private int Take(TexturePage next)
    {
        if (next != page || count == MostQuads)
        {
            Flush();
            page = next;
        }

        return count++ * 4;
    }

    private static void Set(ref VertexPositionColorTexture corner, float x, float y, float u, float v, Xna.Color color)
    {
        corner.Position = new Xna.Vector3(x, y, 0);
        corner.TextureCoordinate = new Xna.Vector2(u, v);
        corner.Color = color;
    }
}
