namespace Groundwork;

/// <summary>Sets the bones of a model to a moment of a clip, or to a mix of two clips. Called by the animation machine.</summary>
public class ModelPose : Component
{
    [Kept] ModelAsset? asset;
    [Kept] Transform[] bones = [];
    int[] animatedBones = [];
    BonePose[] first = [], second = [];

    record struct BonePose(Vector3 Turn, Vector3 Move, Vector3 Size);

    internal void SetModel(ModelAsset model, Transform[] boneObjects) => (asset, bones) = (model, boneObjects);

    public ModelAsset? Model => asset;
    public bool HasClip(string clip) => asset?.Clips.ContainsKey(clip) == true;
    /// <summary>Length in seconds; 0 for an unknown clip.</summary>
    public float GetLength(string clip) => asset?.Clips.GetValueOrDefault(clip)?.Length ?? 0;
    /// <summary>Name of the last clip that was applied.</summary>
    public string CurrentClip { get; private set; } = "";

    /// <param name="time">Time as a fraction of the clip's length. Beyond 1 a looping clip repeats, and others stay at the end.</param>
    public void SetPose(string clip, double time)
    {
        if (!Find(clip, out var found)) return;
        CurrentClip = clip;
        Sample(found, time, first);
        for (int i = 0; i < animatedBones.Length; i++) SetBone(i, first[i], Angle.ToRotation(first[i].Turn));
    }

    /// <summary>Mixes two clips: 0 is only the first, 1 only the second.</summary>
    public void SetPose(string from, double fromTime, string to, double toTime, float fraction)
    {
        if (fraction >= 1 || !Find(from, out var fromClip)) { SetPose(to, toTime); return; }
        if (fraction <= 0 || !Find(to, out var toClip)) { SetPose(from, fromTime); return; }
        CurrentClip = to;
        Sample(fromClip, fromTime, first);
        Sample(toClip, toTime, second);
        for (int i = 0; i < animatedBones.Length; i++)
        {
            var (a, b) = (first[i], second[i]);
            var turn = Quaternion.Slerp(Angle.ToRotation(a.Turn), Angle.ToRotation(b.Turn), fraction);
            SetBone(i, new(default, Vector3.Lerp(a.Move, b.Move, fraction), Vector3.Lerp(a.Size, b.Size, fraction)), turn);
        }
    }

    bool Find(string clip, out ModelClip found)
    {
        found = null!;
        if (asset is null || !asset.Clips.TryGetValue(clip, out found!)) return false;
        if (animatedBones.Length > 0) return true;
        animatedBones = [.. asset.Clips.Values.SelectMany(one => one.Tracks).Select(track => track.Bone).Distinct().Order()];
        (first, second) = (new BonePose[animatedBones.Length], new BonePose[animatedBones.Length]);
        return true;
    }

    void Sample(ModelClip clip, double time, BonePose[] into)
    {
        float fraction = clip.Loops ? Smoothing.Repeat(time, 1) : (float)Math.Clamp(time, 0, 1);
        Array.Fill(into, new(default, default, Vector3.One));
        foreach (var track in clip.Tracks)
        {
            ref var pose = ref into[Array.BinarySearch(animatedBones, track.Bone)];
            var value = track.GetValue(fraction);
            if (track.Kind == TrackKind.Turn) pose.Turn = value; else if (track.Kind == TrackKind.Move) pose.Move = value; else pose.Size = value;
        }
    }

    void SetBone(int index, in BonePose pose, Quaternion turn)
    {
        var rest = asset!.Bones[animatedBones[index]];
        var bone = bones[animatedBones[index]];
        // The root bone isn't moved, because the game places the model itself.
        if (rest.Parent < 0) return;
        bone.Set(rest.At + pose.Move, rest.Turn == default ? turn : Angle.ToRotation(rest.Turn) * turn, rest.Size * pose.Size);
    }
}
