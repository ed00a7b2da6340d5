namespace Vexal.UI;

/// <summary>A pet or mount has come to the store: the player sees it, and may go there or send it away.</summary>
public class PetAndMountPushWin : Window
{
    const int OfMount = 41, OfPet = 26;

    Label? titleText, qualityText, fightPower;
    TexturePicture? rawImag;
    PressButton? m_Goto, closeBtn;

    static StoreModel Store => ModelCenter.Instance.GetModel<StoreModel>();
    static ItemTipsModel Tips => ModelCenter.Instance.GetModel<ItemTipsModel>();

    protected override void AddListeners()
    {
        closeBtn.AddListener(static () => Store.RemovePetAndMountPush(Store.currentPushId));
        m_Goto.AddListener(() =>
        {
            CloseImmediately();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.StoreFunc4);
        });
    }

    protected override void OnPreOpen()
    {
        Store.pushRefreshEvent += UpdatePushInfo;
        UpdatePushInfo();
    }

    protected override void OnPreClose()
    {
        Store.pushRefreshEvent -= UpdatePushInfo;
        UI3DModelExhibition.Instance.StopShow();
    }

    void UpdatePushInfo()
    {
        if (Store.currentPushId == 0) { CloseImmediately(); return; }
        if (ItemConfig.Get(StoreConfig.Get(Store.currentPushId)?.ItemID ?? 0) is not { } item || rawImag.Live() is not { } stage) return;
        titleText.Write(UIHelper.AppendColor(item.ItemColor, item.ItemName, true));
        if (item.Type == OfMount && Tips.unlockMountDict.TryGetValue(item.ID, out var mount))
        {
            Tell(mount.Quality, mount.ShowFightPower);
            UI3DModelExhibition.Instance.ShowHourse(mount.Model, stage);
        }
        else if (item.Type == OfPet && Tips.unlockPetDict.TryGetValue(item.ID, out var pet))
        {
            Tell(pet.Quality, pet.ShowFightPower);
            UI3DModelExhibition.Instance.ShowNPC(stage, new() { npcId = pet.ID });
        }
    }

    void Tell(int quality, int power)
    {
        qualityText.Write(CompanionTexts.Quality(quality));
        fightPower.Write($"{power}");
    }
}
