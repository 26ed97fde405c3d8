/*
 * Turns the lines of a clip, or of a rest pose, into curves for the bones of one rig. ReadLines
 * fills a Draft with functions that yield movements once they are told a length. Read settles that
 * length and merges a borrowed clip, and Bake then calls the functions. Drafts are kept by name,
 * so a clip must be read after the one it builds on.
 */
using static System.FormattableString;

namespace Nookery.ContentBuilder;

/// <summary>Reads the clips of one figure, with their keys, ready-made motions and events, and bakes them into curves.</summary>
sealed class ClipReader(Rig rig)
{
    /// <summary>
    /// The least length of a clip in which a motion goes round, if none is written.
    /// </summary>
    const float UsualLength = 2;
    const float LongestClip = 600;

    /// <summary>
    /// The order of the channels is the order of the numbers in a key: for "move" the first goes to
    /// X and the second to Y.
    /// </summary>
    static readonly Dictionary<string, (BoneChannel[] Channels, string Expected)> Keyed = new()
    {
        ["move"] = ([BoneChannel.X, BoneChannel.Y], "x and y in pixels"),
        ["turn"] = ([BoneChannel.Turn], "degrees"),
        ["bend"] = ([BoneChannel.Bend], "degrees"),
        ["scale"] = ([BoneChannel.ScaleX, BoneChannel.ScaleY], "one factor or two"),
        ["fade"] = ([BoneChannel.Alpha], "an opacity from 0 to 1"),
        ["look"] = ([BoneChannel.Look], "the name of a look"),
    };

    static readonly string[] LineNames = [.. Keyed.Keys, .. ReadyMotion.All.Keys];

    readonly Dictionary<string, Draft> drafts = [];

    /// <summary>Reads a clip; one that it builds on must have been read before.</summary>
    public FigureClip Read(SourceElement clip)
    {
        var name = clip.Text("name");
        var draft = ReadLines(clip, withEvents: true);
        var given = clip.Has("length") ? clip.Number("length", min: 0, max: LongestClip) : (float?)null;
        var length = given ?? Math.Max(draft.End, draft.GoesRound ? UsualLength : 0);

        // Runs before anything is borrowed, so it concerns this clip's own lines. The extra 0.001
        // s lets rounding errors pass.
        foreach (var (line, end) in draft.Ends.Where(line => line.End > (given ?? LongestClip) + 0.001f))
            line.Report(Invariant($"<{line.Name}> lasts until {end:0.###} s: expected at most the clip's {given ?? LongestClip} s"));

        if (clip.OptionalText("with") is { } other)
        {
            // Borrowed lines go before the clip's own and are functions, so they are baked anew
            // for this clip's length. A draft keeps what it borrowed, so a chain of clips passes
            // it on.
            if (drafts.TryGetValue(other, out var borrowed))
            {
                draft.Lines.InsertRange(0, borrowed.Lines);
                draft.Events.InsertRange(0, borrowed.Events);
                length = given ?? Math.Max(length, borrowed.Length);
            }
            else
            {
                clip.Report($"with=\"{other}\": expected a clip further up: {string.Join(", ", drafts.Keys)}");
            }
        }

        // The length must be set before the draft is stored, since borrowers read it. A clip whose
        // name is empty or in use is reported and still returned, but not stored.
        draft.Length = Math.Min(length, LongestClip);
        if (name.Length == 0 || !drafts.TryAdd(name, draft))
            clip.Report($"name=\"{name}\": expected a name that no other clip of this figure has");

        // Events past the end are dropped, borrowed ones too. The sort is stable, so at equal
        // times borrowed events stay ahead.
        var events = draft.Events.Where(moment => moment.Time <= draft.Length).OrderBy(moment => moment.Time);
        return new FigureClip(name, draft.Length, Bake(draft), [.. events]);
    }

    /// <summary>Reads lines that change the rest pose: each counts with the value at which it starts.</summary>
    public BoneCurve[] ReadRest(SourceElement rest) => Bake(ReadLines(rest, withEvents: false));

    /// <summary>
    /// Several lines may move one channel of the same bone, so they are grouped and baked together,
    /// in the order of the lines. For a rest pose the length is still 0.
    /// </summary>
    BoneCurve[] Bake(Draft draft) =>
    [
        .. draft.Lines
            .SelectMany(line => line(draft.Length))
            .GroupBy(movement => (movement.Bone, movement.Channel))
            .Select(same => Movement.Bake([.. same], draft.Length, rig.FactorOf(same.Key.Channel))),
    ];

    Draft ReadLines(SourceElement clip, bool withEvents)
    {
        var draft = new Draft();
        foreach (var line in clip.Children(withEvents ? [.. LineNames, "event"] : LineNames))
        {
            if (line.Name == "event")
            {
                draft.Events.Add(new FigureEvent(line.Text("name"), line.Number("at", min: 0)));
                draft.Ends.Add((line, draft.Events[^1].Time));
            }
            else if (ReadyMotion.All.TryGetValue(line.Name, out var motion))
            {
                ReadMotion(line, motion, draft);
            }
            else
            {
                ReadKeys(line, draft);
            }
        }

        return draft;
    }

    void ReadKeys(SourceElement line, Draft draft)
    {
        var (channels, expected) = Keyed[line.Name];

        // Counts as read even where no bone is found, or one mistake would be reported as two.
        line.Has("keys");

        foreach (var bone in rig.BonesOf(line, channels))
        {
            var keys = line.Name == "look"
                ? ReadLooks(line, bone)
                : ClipKey.ReadAll(line, expected, words => ReadNumbers(line.Name, words));
            if (keys.Length == 0)
                continue;

            // Key times are absolute seconds, so the function below ignores the length of the
            // clip.
            var times = Array.ConvertAll(keys, key => key.Time);
            draft.Ends.Add((line, times[^1]));
            draft.Lines.Add(_ => channels.Select((channel, i) => new Movement(bone, channel, t => ClipKey.ValueAt(keys, i, t), times)));
        }
    }

    /// <summary>
    /// A wrong count or an opacity outside 0 to 1 gives null, which ClipKey reports. A single scale
    /// factor counts for both axes: "2" becomes 2 and 2.
    /// </summary>
    static float[]? ReadNumbers(string kind, string[] words) => (kind, SourceElement.ParseNumbers(string.Join(' ', words))) switch
    {
        ("scale", [var both]) => [both, both],
        ("scale" or "move", [_, _] pair) => pair,
        ("turn" or "bend", [_] degrees) => degrees,
        ("fade", [>= 0 and <= 1] opacity) => opacity,
        _ => null,
    };

    /// <summary>
    /// Looks are numbers that must not be blended: halfway from look 1 to look 3 would be look 2.
    /// So the eases are dropped and a look holds until the next key.
    /// </summary>
    ClipKey[] ReadLooks(SourceElement line, int bone)
    {
        // "none" can be written for any bone and gives -1, even if a look bears that name.
        var looks = rig.LooksOf(bone);
        looks["none"] = -1;

        var expected = $"one of the looks {string.Join(", ", looks.Keys)}";
        var keys = ClipKey.ReadAll(line, expected, words => words is [var name] && looks.TryGetValue(name, out var look) ? [look] : null);
        return Array.ConvertAll(keys, key => key with { Ease = null });
    }

    void ReadMotion(SourceElement line, ReadyMotion motion, Draft draft)
    {
        // A motion without Seconds goes round, and fills the clip unless "for" is given. Otherwise
        // Seconds is the length of one pass: 0.5 s with times=3 gives a span of 1.5 s.
        var goesRound = motion.Seconds is null;
        var amount = line.Number("amount", motion.Amount);
        var times = line.Whole("times", 1, min: 1, max: 1000);
        var at = line.Number("at", 0, min: 0);
        var span = line.Has("for") ? line.Number("for", min: 0) : motion.Seconds * times;
        var phase = goesRound ? line.Number("phase", 0) : 0;
        var lag = line.Number("lag", 0, min: 0);
        draft.GoesRound |= span is null;

        foreach (var (i, bone) in rig.BonesOf(line, motion.Shapes.Select(shape => shape.Channel)).Index())
        {
            // Lag is a share of a pass for each further bone. A motion with Seconds starts later:
            // span 1.5, times 3 and lag 0.2 delay the third bone (i = 2) by 0.2 s. One that goes
            // round keeps its start and has its phase set back instead.
            var start = goesRound ? at : at + i * lag * span!.Value / times;
            var shift = goesRound ? phase - i * lag : 0;
            draft.Ends.Add((line, start + (span ?? 0)));
            draft.Lines.Add(length =>
            {
                var seconds = span ?? length - start;
                float ShareAt(float time)
                {
                    // A span of 0 or less jumps at the start instead of dividing by it. A finished
                    // motion gives 1, because the remainder of 2 passes would be 0 and throw it
                    // back to its beginning. One that goes round is not wrapped, so its shape can
                    // get shares above 1 or below 0.
                    var passes = times * (seconds > 0 ? Math.Clamp((time - start) / seconds, 0, 1) : time >= start ? 1 : 0);
                    return goesRound ? passes + shift : passes >= times ? 1 : passes % 1;
                }

                // The limits of the passes: start 1, 3 seconds and 3 passes give 1, 2, 3 and 4.
                float[] corners = [.. Enumerable.Range(0, times + 1).Select(pass => start + seconds * pass / times)];
                return motion.Shapes.Select(part => new Movement(bone, part.Channel, time => part.Shape(ShareAt(time), amount), corners));
            });
        }
    }

    /// <summary>A clip before baking. Its lines wait for a length, because another clip that borrows them may have its own.</summary>
    sealed class Draft
    {
        public List<Func<float, IEnumerable<Movement>>> Lines { get; } = [];

        public List<FigureEvent> Events { get; } = [];

        /// <summary>
        /// Holds the clip's own lines and events; a borrowed clip counts through its Length
        /// instead.
        /// </summary>
        public List<(SourceElement Line, float End)> Ends { get; } = [];

        public bool GoesRound { get; set; }

        public float Length { get; set; }

        /// <summary>
        /// Max would throw on an empty list, so a clip without lines ends at 0.
        /// </summary>
        public float End => Ends.Count == 0 ? 0 : Ends.Max(line => line.End);
    }
}
