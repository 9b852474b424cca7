/*
 * Gives a texture its place on the graphics card and brings changed rows there. Of is the way in:
 * it places a texture that has no place in the present session, then uploads the rows that
 * ChangedRows names. Placing marks the rows as changed, so the upload has to follow it. Smooth
 * textures of an atlas page's size get a layer of one shared array, others an array of their own.
 */
using System.Buffers;

namespace Ostrel.Engine;

/// <summary>Where a texture lies on the graphics card.</summary>
internal sealed record CardTexture(TextureArray Array, int Layer)
{
    private const int PagesAtFirst = 4;

    /// <summary>
    /// The index is the layer in pageArray. The references are weak, so the list keeps no texture
    /// alive, and the layer of a collected one can be given away again.
    /// </summary>
    private static readonly List<WeakReference<Texture>> pages = new();
    private static TextureArray? pageArray;

    /// <summary>With its latest pixels.</summary>
    internal static CardTexture Of(Texture? texture)
    {
        texture ??= Texture.White;
        var card = texture.OnCard;
        if (card == null || card.Array.Session != GraphicsCard.Session)
            card = Place(texture);
        if (texture.ChangedRows.To > 0)
            Upload(texture, card);
        return card;
    }

    private static CardTexture Place(Texture texture)
    {
        if (texture is { Width: Texture.PageSize, Height: Texture.PageSize, Smooth: true, Repeats: false, DrawnByCard: false })
            return PlacePage(texture);
        var array = new TextureArray(texture.Width, texture.Height, 1, texture.Smooth, texture.Repeats, mipmaps: texture.Smooth && !texture.DrawnByCard);
        return Put(texture, array, 0);
    }

    /// <summary>Atlas pages share one array, and with it their draw calls.</summary>
    private static CardTexture PlacePage(Texture texture)
    {
        if (pageArray?.Session != GraphicsCard.Session)
        {
            pages.Clear();
            pageArray = null;
        }
        var free = pages.FindIndex(static page => !page.TryGetTarget(out _));
        if (free < 0)
        {
            free = pages.Count;
            pages.Add(new WeakReference<Texture>(texture));
        }
        pages[free] = new WeakReference<Texture>(texture);
        if (pageArray == null || free >= pageArray.Layers)
        {
            // With 4 layers full, free is 4 and the new array gets 8. It starts without the old
            // pixels, so each living page is put into it at its former layer, which also marks its
            // rows for upload.
            pageArray = new TextureArray(Texture.PageSize, Texture.PageSize, Math.Max(PagesAtFirst, free * 2), smooth: true, repeats: false, mipmaps: false);
            for (var layer = 0; layer < pages.Count; layer++)
            {
                if (pages[layer].TryGetTarget(out var page))
                    Put(page, pageArray, layer);
            }
        }
        return Put(texture, pageArray, free);
    }

    private static CardTexture Put(Texture texture, TextureArray array, int layer)
    {
        // What the card drew itself isn't in Pixels, so there no rows are marked.
        texture.ChangedRows = texture.DrawnByCard ? default : (0, texture.Height);
        return texture.OnCard = new CardTexture(array, layer);
    }

    private static void Upload(Texture texture, CardTexture card)
    {
        // The card counts rows from the bottom.
        var (from, to) = texture.ChangedRows;
        var stride = texture.Width * 4;
        var turned = ArrayPool<byte>.Shared.Rent((to - from) * stride);
        // Of 256 rows, 10 to 30 go to the card's row 226 and up; row 10 lands in slot 19, the last
        // of the 20.
        for (var row = from; row < to; row++)
            texture.Pixels.Slice(row * stride, stride).CopyTo(turned.AsSpan((to - 1 - row) * stride));
        card.Array.Upload(card.Layer, texture.Height - to, texture.Width, to - from, turned);
        ArrayPool<byte>.Shared.Return(turned);
        texture.ChangedRows = default;
    }
}
