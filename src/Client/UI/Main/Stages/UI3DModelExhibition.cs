namespace Vexal.UI;

/// <summary>An NPC to be shown in a window, with position and scale from the NPC table.</summary>
public struct UI3DNPCExhibitionData
{
    public int npcId;
    public bool gray, isDialogue;
}

/// <summary>
/// Shows 3D models in windows. There are two instances, and each shows one model at a time. A new model replaces the last one, unless that
/// belongs to a window below, where it reappears later. If the image is no <see cref="ModelView"/>, one is created above it.
/// </summary>
public partial class UI3DModelExhibition
{
    const int SittingAction = 100;
    static UI3DModelExhibition? first, second;

    public static UI3DModelExhibition Instance => first ??= new();
    public static UI3DModelExhibition InstanceClone1 => second ??= new();

    readonly UI3DShowHero heroes = new();
    TexturePicture? currentImage;
    ModelView? view;
    /// <summary>Models in windows that are covered by another one. The topmost is last.</summary>
    readonly List<(TexturePicture Frame, ModelView Stage, TreeObject? Horse, TreeObject? Pet)> coveredModels = [];

    /// <summary>The visible mount, and the visible pet or NPC, so that callers can play their animations.</summary>
    public TreeObject? NpcModelHorse { get; private set; }
    public TreeObject? NpcModelPet { get; private set; }

    public void ShowPlayer(TexturePicture image, UI3DPlayerExhibitionData data)
    {
        if (PrepareView(image, data.isDialogue, data.keepRotation) is not { } stage) return;
        ShowOnStage(stage, heroes.CreateModel(data, stage.At));
    }

    /// <summary>Shows the hero with the current equipment. A dialogue shows only his head and shoulders, so the wings would be cut.</summary>
    public void ShowPlayer(TexturePicture image, int job, bool isDialogue)
    {
        var appearance = GetHeroAppearance(job);
        ShowPlayer(image, appearance with { isDialogue = isDialogue, wingsId = isDialogue ? 0 : appearance.wingsId });
    }

    public void ShowSitDownPlayer(TexturePicture image, int job)
    {
        ShowPlayer(image, GetHeroAppearance(job));
        if (view.IfAlive()?.Figure?.FindBelow<AnimationStateMachine>(true) is { } machine) machine[GAStaticDefine.Param_Action] = SittingAction;
    }

    internal static UI3DPlayerExhibitionData GetHeroAppearance(int job)
    {
        var appearance = EquipModel.Instance.GetAppearance();
        return new()
        {
            job = job, clothesId = appearance.clothes, weaponId = appearance.weapon, secondaryId = appearance.secondary, wingsId = appearance.wings,
            fashionClothesId = appearance.fashionClothes, fashionWeaponId = appearance.fashionWeapon,
            fashionSecondaryId = appearance.fashionSecondary,
        };
    }

    public void ShowNPC(int npcId, Vector3 offset, Vector3 rotation, TexturePicture image, bool gray = false, bool isDialogue = false)
    {
        if (PrepareView(image, isDialogue, false) is not { } stage) return;
        if (InstanceResourcesLoader.LoadNpcPrefab(npcId) is not { } template)
        {
            DebugEx.LogFormat("There is no figure for NPC {0}", npcId);
            return;
        }
        var (figure, npc) = (template.Copy(stage.At), NPCConfig.Get(npcId)!);
        if (figure.FindBelow<AnimationStateMachine>(true) is { } machine)
            (machine.Asset, machine.Enabled) =
                (AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, npc.MODE), true);
        ShowOnStage(stage, figure);
        ApplyTransform(figure, offset, rotation, new(npc.UIModeLProportion is 0 ? 1 : npc.UIModeLProportion));
        if (gray) foreach (var part in figure.FindAllBelow<ModelRenderer>()) part.Material?.Set("_GrayScale", 1f);
        NpcModelPet = figure;
    }

    public void ShowNPC(int npcId, Vector3 rotation, TexturePicture image, bool gray = false, bool isDialogue = false) =>
        ShowNPC(npcId, Vector3.Zero, rotation, image, gray, isDialogue);

    public void ShowNPC(TexturePicture image, UI3DNPCExhibitionData data)
    {
        var npc = NPCConfig.Get(data.npcId);
        ShowNPC(data.npcId, npc?.UIModeLOffset ?? default, npc?.UIModelRotation ?? default, image, data.gray, data.isDialogue);
    }

    public void ShowHourse(int modelId, TexturePicture image)
    {
        NpcModelHorse = ShowModel(modelId, image);
        if (NpcModelHorse?.FindBelow<AnimationStateMachine>(true) is { } machine)
            machine.Asset = AnimatorControllerLoader.Load(AnimatorControllerLoader.controllerSuffix, modelId);
    }

    public void ShowWing(int modelId, TexturePicture image) => ShowModel(modelId, image);

    public void ShowEquipment(int modelId, Vector3 rotation, float scale, TexturePicture image)
    {
        if (ShowModel(modelId, image) is { } figure) ApplyTransform(figure, default, rotation, new(scale));
    }

    /// <summary>Plays the model's dance animation, if it has one.</summary>
    internal void Dance()
    {
        var figure = NpcModelHorse.IfAlive() ?? NpcModelPet.IfAlive();
        if (figure?.FindBelow<ModelPose>(true)?.HasClip("Dance") == true)
            figure.FindBelow<AnimationStateMachine>(true)?.Play(GAStaticDefine.State_Dance);
    }

    /// <summary>Shows any model at the given scale.</summary>
    internal void ShowFigure(TreeObject? figure, TexturePicture image, float scale = 1)
    {
        if (PrepareView(image, false, false) is not { } stage) { figure?.Destroy(); return; }
        ShowOnStage(stage, figure);
        if (figure is not null) figure.At.Scale = new(scale);
    }

    TreeObject? ShowModel(int modelId, TexturePicture image)
    {
        if (PrepareView(image, false, false) is not { } stage) return null;
        if (ModelResConfig.Get(modelId) is not { } row || InstanceResourcesLoader.LoadModelRes(modelId, ui: true) is not { } template)
        {
            DebugEx.LogFormat("There is no model {0}", modelId);
            return null;
        }
        var figure = template.Copy(stage.At);
        ShowOnStage(stage, figure);
        ApplyTransform(figure, row.UIOffset, row.UIRotation, row.UIScale == Vector3.Zero ? Vector3.One : row.UIScale);
        return figure;
    }

    /// <summary>Hides the model. If a window is closing, only its own models are hidden, and those of other windows stay.</summary>
    public void StopShow()
    {
        if (Window.ClosingWindow is not { } window) { Hide(); return; }
        foreach (var one in coveredModels.FindAll(one => IsInWindow(one.Frame, window)))
        {
            Clear(one.Frame, one.Stage);
            coveredModels.Remove(one);
        }
        if (IsInWindow(currentImage, window)) Hide();
    }

    void Hide()
    {
        Clear(currentImage, view);
        view = null;
        currentImage = null;
        NpcModelHorse = null;
        NpcModelPet = null;
        if (coveredModels is not [.., var last]) return;
        coveredModels.RemoveAt(coveredModels.Count - 1);
        (currentImage, view, NpcModelHorse, NpcModelPet) = last;
    }

    static void Clear(TexturePicture? frame, ModelView? stage)
    {
        if (stage.IfAlive() is null) return;
        stage!.Show((TreeObject?)null);
        if (stage != frame) stage.Owner.Destroy();
    }

    static bool IsInWindow(TexturePicture? frame, Window window)
    {
        for (var at = frame.IfAlive()?.At; at is not null; at = at.Parent) if (at == window.At) return true;
        return frame.IfAlive() is null;
    }

    static Window? GetWindow(TexturePicture? frame) => frame.IfAlive()?.Owner.FindAbove<Window>(true) is { IsShown: true } window ? window : null;

    /// <summary>If the new image is in a window above the current one, keeps the current model there for later.</summary>
    bool KeepCoveredModel(TexturePicture? image)
    {
        if (view.IfAlive() is not { } stage || GetWindow(currentImage) is not { } below
            || image.IfAlive()?.Owner.FindAbove<Window>(true) is not { } above
            || above == below) return false;
        coveredModels.Add((currentImage!, stage, NpcModelHorse, NpcModelPet));
        (view, currentImage) = (null, null);
        return true;
    }

    ModelView? PrepareView(TexturePicture? image, bool portrait, bool keepRotation)
    {
        var coveredView = coveredModels.Find(one => one.Frame == image).Stage.IfAlive();
        var angles = keepRotation ? (coveredView ?? view.IfAlive())?.Figure?.At.LocalAngles : null;
        // Its window is covered. The model is kept up to date for when the window is visible again.
        if (coveredView is not null) { keptAngles = angles; return coveredView; }
        if (currentImage.IfAlive() != image && !KeepCoveredModel(image))
        {
            Clear(currentImage, view);
            view = null;
        }
        (NpcModelHorse, NpcModelPet, keptAngles) = (null, null, angles);
        currentImage = image.IfAlive();
        if (currentImage is not { } frame) return null;
        view = view.IfAlive() ?? frame as ModelView ?? CreateViewAbove(frame);
        (view.CanRotate, view.ShowsPortrait) = (!portrait, portrait);
        return view;
    }

    Vector3? keptAngles;

    static ModelView CreateViewAbove(TexturePicture frame)
    {
        frame.Enabled = false;
        var made = new TreeObject("Stage", frame.At);
        made.Add<UIRect>().Stretch();
        return made.Add<ModelView>();
    }

    void ShowOnStage(ModelView stage, TreeObject? figure)
    {
        stage.Show(figure);
        if (keptAngles is { } angles && figure is not null) figure.At.LocalAngles = angles;
    }

    static void ApplyTransform(TreeObject figure, Vector3 offset, Vector3 rotation, Vector3 scale)
    {
        figure.At.LocalPosition += offset;
        figure.At.LocalAngles += rotation;
        figure.At.Scale = scale;
    }
}
