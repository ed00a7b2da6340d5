/*
 * Builds the terrain's height as a chain of steps, each of which takes a position and the height
 * so far and returns a new height. The constructor turns the elements of the scene file into steps
 * in their order there, and GetHeight runs them all from 0. Order therefore matters: a later step
 * reshapes what the earlier ones made. Paths, streams and levels are also recorded with their
 * elements, for painting and for GetFreeDistance.
 */
using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>Calculates the height of the terrain from the hills, levels, paths and streams in the scene file.</summary>
sealed class LandShape
{
    readonly List<Func<Vector2, float, float>> heightSteps = [];
    readonly int seed;

    internal readonly List<(LandLine Line, float Width, XElement Text)> Paths = [], Streams = [];
    internal readonly List<(Vector2 At, float Radius, XElement Text)> Levels = [];

    /// <summary>Levelled areas with their own ground texture.</summary>
    internal IEnumerable<(Vector2 At, float Radius, XElement Text)> Squares =>
        Levels.Where(one => one.Text.Name.LocalName == "level" && one.Text.Attribute("colour") is not null);
    /// <summary>The centre of the terrain. The rim, the mountains, and scattered objects without an area are placed around it.</summary>
    internal Vector2 Middle { get; }

    /// <summary>
    /// The centre and the seed have to be set before the elements are read, because AddHills uses
    /// the seed at once. Level ground for placed models comes in a second pass, so it overrides
    /// hills and paths wherever the model stands in the file.
    /// </summary>
    internal LandShape(XElement land)
    {
        Middle = ValueText.Read<Vector2>(ReadAttribute(land, "middle") ?? "0 0");
        seed = (int)Number(land, "seed", 1);
        foreach (var element in land.Elements()) Read(element);
        // Large models need level ground.
        foreach (var element in land.Elements("place"))
            if (Number(element, "level", 0) is > 0 and var radius) AddLevel(element, radius, Number(element, "fade", radius * .8f), null);
    }

    internal float GetHeight(Vector2 place)
    {
        float height = 0;
        foreach (var step in heightSteps) height = step(place, height);
        return height;
    }

    void Read(XElement element)
    {
        float height = Number(element, "height", 0);
        switch (element.Name.LocalName)
        {
            case "hills": AddHills(element, height); break;
            case "rim": AddRim(element, height); break;
            case "mound": AddMound(element, height); break;
            // A missing height differs from 0: null makes the area take the height that the
            // terrain already has at its middle.
            case "level": AddLevel(element, Number(element, "radius", 8), Number(element, "fade", 6), element.Attribute("height") is null ? null
                : height); break;
            case "way": AddPath(element, height); break;
            case "stream": AddStream(element); break;
        }
    }

    void AddHills(XElement element, float height)
    {
        // Hollows are partly filled, because otherwise each would become a pond.
        float wave = Number(element, "wave", 40), floor = Number(element, "floor", -1000);
        // The number of earlier steps goes into the seed, so that two sets of hills don't repeat
        // each other. Inserting an element before them therefore changes their shape.
        int hillSeed = seed + heightSteps.Count * 17;
        // Below the floor only 12% of the depth remains: with a floor of -1, a hollow of -6
        // becomes -1.6.
        heightSteps.Add((at, before) => before + Noise.GetLayered(at.X / wave, at.Y / wave, hillSeed) * height is var high && high < floor
            ? floor + (high - floor) * .12f : high);
    }

    /// <summary>
    /// Raises the land with the distance from the centre, by default between 50 and 80. One noise
    /// bends the outline of the rim, the other varies its height around 62% of the given value.
    /// </summary>
    void AddRim(XElement element, float height)
    {
        float from = Number(element, "from", 50), to = Number(element, "to", from + 30), rough = Number(element, "wave", 24);
        heightSteps.Add((at, before) =>
        {
            float risen = Noise.SmoothStep(from, to, Vector2.Distance(at, Middle) + Noise.GetLayered(at.X / 30, at.Y / 30, seed) * 9);
            return before + risen * height * (.62f + .55f * Noise.GetLayered(at.X / rough, at.Y / rough, seed + 3));
        });
    }

    void AddMound(XElement element, float height)
    {
        var middle = ValueText.Read<Vector2>(ReadAttribute(element, "at") ?? "0 0");
        float radius = Number(element, "radius", 8);
        // The edges run backwards, so the step is 1 in the middle and 0 from the radius on. A
        // mound of height 3 and radius 8 adds 1.5 at a distance of 4.
        heightSteps.Add((at, before) => before + height * Noise.SmoothStep(radius, 0, Vector2.Distance(at, middle)));
    }

    void AddPath(XElement element, float height)
    {
        var path = new LandLine(ReadAttribute(element, "line") ?? "0 0");
        float width = Number(element, "width", 2.5f);
        Paths.Add((path, width, element));
        // A path with its own height forms a valley through the hills.
        if (element.Attribute("height") is not null)
        {
            float valley = Number(element, "valley", 6);
            heightSteps.Add((at, before) =>
            {
                float far = path.Distance(at) + Noise.GetLayered(at.X / 7, at.Y / 7, seed + 5) * 1.5f;
                // For a width of 2.5 and a valley of 6, the path's height holds up to 4.25 from
                // the line and the hills are untouched from 14.5 on.
                return float.Lerp(before, height, Noise.SmoothStep(width + valley * 2, (width + valley) / 2, far));
            });
        }
        // Paths are slightly lower than the grass beside them, and smooth enough to walk on.
        heightSteps.Add((at, before) => before - .09f * Noise.SmoothStep(width * .75f, width * .35f, path.Distance(at)));
    }

    void AddStream(XElement element)
    {
        var stream = new LandLine(ReadAttribute(element, "line") ?? "0 0");
        float wide = Number(element, "width", 4), depth = Number(element, "depth", 1.2f);
        Streams.Add((stream, wide, element));
        // The bed is pulled to a fixed height of -depth, not lowered by it, so a stream cuts
        // through any hill that came before. A width of 4 gives the full depth up to 1.2 from the
        // line and ends at 4.4.
        heightSteps.Add((at, before) =>
        {
            float far = stream.Distance(at) + Noise.GetLayered(at.X / 6, at.Y / 6, seed + 9) * .5f;
            return float.Lerp(before, -depth, Noise.SmoothStep(wide * 1.1f, wide * .3f, far));
        });
    }

    void AddLevel(XElement element, float radius, float fade, float? height)
    {
        var middle = ValueText.Read<Vector2>(ReadAttribute(element, "at") ?? "0 0");
        Levels.Add((middle, radius, element));
        float? level = height;
        // Taken before the step is added, so that GetHeightBefore runs only the earlier steps and
        // never calls this one again.
        int stepIndex = heightSteps.Count;
        heightSteps.Add((at, before) =>
        {
            float fraction = Noise.SmoothStep(radius + fade, radius, Vector2.Distance(at, middle));
            // Leaves early so that the level is worked out only once a place within reach is asked
            // for; after that it is kept.
            if (fraction <= 0) return before;
            return float.Lerp(before, level ??= GetHeightBefore(middle, stepIndex), fraction);
        });
    }

    /// <summary>
    /// Runs only the first steps of the chain, as many as given, which is the terrain as it was
    /// before a later step.
    /// </summary>
    float GetHeightBefore(Vector2 at, int before)
    {
        float height = 0;
        for (int i = 0; i < before; i++) height = heightSteps[i](at, height);
        return height;
    }

    /// <summary>Distance from a position to the nearest path, stream or square; negative inside one.</summary>
    internal float GetFreeDistance(Vector2 at)
    {
        // Stays at the largest value if there is nothing to keep away from, so every place then
        // counts as free.
        float nearest = float.MaxValue;
        foreach (var (line, width, _) in Paths) nearest = MathF.Min(nearest, line.Distance(at) - width / 2);
        // Three quarters of the width instead of half, so that the wet bank painted beside the
        // water counts as part of the stream.
        foreach (var (line, width, _) in Streams) nearest = MathF.Min(nearest, line.Distance(at) - width * .75f);
        foreach (var (middle, radius, _) in Squares) nearest = MathF.Min(nearest, Vector2.Distance(middle, at) - radius);
        return nearest;
    }
}
