/*
 * Build makes a builder for one person, AddPerson appends the drawings to a single text, and
 * Finish replaces the marks in it and puts the needed definitions in front. SVG paints in the
 * order of the text, so the order of the appends decides what covers what. The head's place and
 * scale are set once in the constructor, and everything on the head is drawn in groups with that
 * transform.
 */
using System.Text.RegularExpressions;

namespace Cloverfold.Pictures;

/// <summary>Joins the drawings of a person into one SVG of 320 × 400: body, head on its neck, and a face that shows the mood.</summary>
sealed partial class PortraitBuilder
{
    readonly PortraitParts parts;
    readonly Person person;
    readonly StringBuilder svg = new();
    readonly float headScale;
    readonly Vector2 headPlace;

    PortraitBuilder(PortraitParts parts, Person person)
    {
        (this.parts, this.person) = (parts, person);
        headScale = person.Numbers("head")[0];
        // The chin hangs on the chin point of the body; faces are turned a little, so it lies 8 beside the middle.
        var neck = Numbers(parts.Attribute(person.Body, "chin")!);
        // Puts the face's chin exactly on the neck. With a neck at 160 270, a face chin at 200 and
        // a scale of 0.9 this is 152.8 90, and the point 8 200 of the head lands on 160 270.
        headPlace = new Vector2(neck[0] - 8 * headScale, neck[1] - Numbers(parts.Attribute(person.Face, "chin")!)[0] * headScale);
    }

    /// <summary>The picture, and the circle around the head that an avatar shows.</summary>
    public static (string Svg, Vector2 HeadCenter, float HeadRadius) Build(PortraitParts parts, Person person)
    {
        var builder = new PortraitBuilder(parts, person);
        builder.AddPerson();
        // Radius first, then the centre measured from the head's origin, all in the head's own
        // scale. Tilt and lift are left out, so the circle stays the same in every mood.
        var avatar = person.Numbers("avatar", "94 3 0");
        return (builder.Finish(), builder.headPlace + new Vector2(avatar[1], avatar[2]) * builder.headScale, avatar[0] * builder.headScale);
    }

    void AddPerson()
    {
        var tilt = person.Numbers("head")[1] + person.MoodNumber("tilt");
        // SVG applies these from right to left: scale, turn around a point 70 below the origin,
        // then move. A positive lift lowers the head, because y grows downward.
        var head = Text($"<g transform=\"translate({headPlace.X} {headPlace.Y + person.MoodNumber("lift")}) rotate({tilt} 0 70) scale({headScale})\">");
        var neck = Numbers(parts.Attribute(person.Body, "chin")!);
        // The head's group is opened twice with the same transform: here for what hangs behind the
        // body, and later for the face in front of it.
        svg.Append(person.Layer("behind")).Append(head).Append(person.Layer("back")).Append("</g>");
        // Widens the body around the neck, so that the chin point stays under the head: with the
        // neck at 160 and a build of 1.1, x = 100 moves to 94. The layers are not widened.
        svg.Append(Text($"<g transform=\"translate({neck[0]} 0) scale({person.Numbers("build", "1")[0]} 1) translate({-neck[0]} 0)\">{parts.Get(person.Body)}</g>"));
        svg.Append(person.Layer("body")).Append(head);
        AddFace();
        svg.Append(person.Layer("top")).Append("</g>").Append(person.Layer("front"));
    }

    void AddFace()
    {
        // Numbers give the place directly; a single word asks for the place that the face names.
        // Without either there is no ear. It comes before the face, which covers its inner part.
        if (person.Find("ear") is { } ear && (ear.Contains(' ') ? ear : parts.Attribute(person.Face, "ear")) is { } place)
            Add("ear", Numbers(place), 1, 1);
        var outline = parts.Attribute(person.Face, "d")!;
        svg.Append($"<g filter=\"url(#{person.Find("face-filter") ?? "k"})\"><path d=\"{outline}\" fill=\"url(#skinR)\"/></g>");
        // Shade and blush are clipped to the outline, so they cannot spill over the face.
        svg.Append($"<clipPath id=\"within-face\"><path d=\"{outline}\"/></clipPath><g clip-path=\"url(#within-face)\">{person.Layer("shade")}");
        if (person.Find("blush") is { } blush)
        {
            // The numbers are x, y and radius of one spot, then x and radius of the other. The
            // second shares the y and the height of the first, so only its width differs.
            var spots = Numbers(blush);
            svg.Append(Text($"<ellipse cx=\"{spots[0]}\" cy=\"{spots[1]}\" rx=\"{spots[2]}\" ry=\"{spots[2] * 0.74f}\" fill=\"url(#blush)\"/>"));
            svg.Append(Text($"<ellipse cx=\"{spots[3]}\" cy=\"{spots[1]}\" rx=\"{spots[4]}\" ry=\"{spots[2] * 0.74f}\" fill=\"url(#blush)\"/>"));
        }
        svg.Append("</g>").Append(person.Layer("head"));
        var mouth = person.Numbers("mouth");
        Add(person.Kind("mouth-" + person.Mood("mouth"), "mouth-kind"), mouth, mouth[2], mouth[2]);
        AddEye(isFar: false);
        AddEye(isFar: true);
        if (person.Find("nose") is { } nose)
            svg.Append(parts.Get("nose-" + nose));
        // The brows come after this layer, so that they stay visible over it.
        svg.Append(person.Layer("mid"));
        AddBrow(isFar: false);
        AddBrow(isFar: true);
    }

    /// <summary>The near eye is the far one mirrored, but light glints on the same side of both.</summary>
    void AddEye(bool isFar)
    {
        var (place, size) = EyeAt(isFar);
        float gaze = person.Numbers("gaze", "1.5")[0];
        var mood = person.Mood("eyes");
        // A negative width mirrors the drawing. The gaze changes its sign too, because mirroring
        // turns it back: both eyes then look the same way.
        float width = isFar ? size.X : -size.X;
        Add(person.Kind("eye-" + mood, "eye-kind"), place, width, size.Y, isFar ? gaze : -gaze);
        if (person.Find("lashes") != null && parts.Has("lash-" + mood))
            Add("lash-" + mood, place, width, size.Y);
        // Uses the positive width and moves with the gaze. A mood without such a drawing gets no
        // glint.
        var glint = person.Kind("glint-" + mood, "eye-kind");
        if (parts.Has(glint))
            Add(glint, [place[0] + gaze * size.Y, place[1]], size.X, size.Y);
    }

    void AddBrow(bool isFar)
    {
        var (place, size) = EyeAt(isFar);
        var brows = person.Numbers("brows");
        // The far brow is narrowed as much as the far eye; for the near eye this is 1.
        float narrowing = size.X / size.Y;
        Add(person.Kind("brow-" + person.Brow(isFar), "brow-kind"), [place[0], place[1] + brows[0]], isFar ? brows[1] * narrowing : -brows[1], brows[1]);
    }

    (float[] Place, Vector2 Size) EyeAt(bool isFar)
    {
        // Near x and y, far x and y, the size, and the far eye's width as a part of that size.
        var eyes = person.Numbers("eyes");
        return isFar ? ([eyes[2], eyes[3]], new Vector2(eyes[4] * eyes[5], eyes[4])) : ([eyes[0], eyes[1]], new Vector2(eyes[4]));
    }

    void Add(string drawing, float[] place, float width, float height, float gaze = 0) =>
        svg.Append(Text($"<g transform=\"translate({place[0]} {place[1]}) scale({width} {height})\">{parts.Get(drawing).Replace("@g", Text($"{gaze:0.##}"))}</g>"));

    /// <summary>
    /// Replaces the placeholders in the drawings: @m, by how much tips rise, and $skin0, the person's colours. Adds the definitions that they refer
    /// to.
    /// </summary>
    string Finish()
    {
        float tips = person.MoodNumber("tips");
        var colors = person.Colors();
        var gradients = new Dictionary<string, string>();
        // A colour with a ramp offers two gradients, such as skinL and skinR; only those referred
        // to get into the picture.
        foreach (var (name, color) in colors)
            if (parts.Color(color) is { } ramp)
                (gradients[name + "L"], gradients[name + "R"]) = ramp.Gradients(name);
        var body = Fill(svg.ToString());
        var used = new StringBuilder();
        var known = new HashSet<string>();
        AddUsed(body);
        return $"<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"320\" height=\"400\"><defs>{used}</defs>{body}</svg>";

        string Fill(string drawing) => ColorMark().Replace(TipMark().Replace(drawing, mark => Text($"{(mark.Value[0] == '-' ? -tips : tips)}")), mark =>
        {
            if (!colors.TryGetValue(mark.Groups[1].Value, out var color))
                throw new InvalidDataException($"{person.Face}: the colour '{mark.Groups[1]}' is not chosen");
            // Without a digit the mark means tone 1, and $skin2 means tone 2. A colour without a
            // ramp has one tone, so its digit is ignored.
            return parts.Color(color) is { } ramp ? ramp[mark.Groups[2].Length == 0 ? 1 : mark.Groups[2].ValueSpan[0] - '0'] : "#" + color;
        });
        void AddUsed(string drawing)
        {
            foreach (Match match in Reference().Matches(drawing))
            {
                var id = match.Groups[1].Value;
                // What the body defines itself, such as within-face, needs no definition.
                // Remembering the others avoids doubles and ends circles of references.
                if (body.Contains($"id=\"{id}\"") || !known.Add(id))
                    continue;
                // Definitions can hold colour marks and refer to further definitions, so they are
                // filled and searched like the body.
                var found = Fill(gradients.GetValueOrDefault(id) ?? parts.Get(id));
                used.Append(found);
                AddUsed(found);
            }
        }
    }

    static float[] Numbers(string text) => Array.ConvertAll(text.Split(' '), word => float.Parse(word, CultureInfo.InvariantCulture));
    /// <summary>
    /// Keeps the decimal point on every computer; a decimal comma would break the SVG.
    /// </summary>
    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex("-?@m")] private static partial Regex TipMark();
    [GeneratedRegex(@"\$([a-z]+)(\d?)")] private static partial Regex ColorMark();
    [GeneratedRegex("""(?:url\(|href=")#([\w-]+)""")] private static partial Regex Reference();
}
