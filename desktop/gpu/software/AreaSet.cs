using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>Joins many small rectangles into a few that cover them all. Those may overlap.</summary>
/// <param name="areaCost">Drawing one more area costs about as much as drawing so many more pixels.</param>
sealed class AreaSet(int mostAreas, int areaCost)
{
    readonly List<PixelBox> areas = [];

    public ReadOnlySpan<PixelBox> Areas => CollectionsMarshal.AsSpan(areas);

    public void Clear() => areas.Clear();

    public void Add(PixelBox box)
    {
        int best = -1, leastGrowth = areas.Count < mostAreas ? areaCost : int.MaxValue;
        for (int i = 0; i < areas.Count; i++)
            if (areas[i].With(box).Area - areas[i].Area - box.Area is var growth && growth < leastGrowth)
                (best, leastGrowth) = (i, growth);
        if (best < 0)
        {
            areas.Add(box);
            return;
        }
        // The grown area may now reach others.
        box = box.With(areas[best]);
        areas.RemoveAt(best);
        Add(box);
    }

    /// <summary>Replaces all areas by the whole screen if that is cheaper to draw.</summary>
    public void Limit(PixelBox screen)
    {
        int cost = 0;
        foreach (var area in areas)
            cost += area.Area + areaCost;
        if (cost < screen.Area)
            return;
        areas.Clear();
        areas.Add(screen);
    }
}
