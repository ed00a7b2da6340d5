namespace Vexal.UI;

/// <summary>Button for one of the three spirits of a job.</summary>
public class SpiritButton : Component
{
    PressButton button;
    Picture selectedImgae, unSelectedImage;
    TreeObject unSelectedImageFrame;

    public void SetListener(Action action) => button.SetListener(action);

    public void SetSelected(bool selected)
    {
        selectedImgae.SetActive(selected);
        unSelectedImage.SetActive(!selected);
        unSelectedImageFrame.Active = !selected;
    }

    public void Init(string selectIconKey, string unSelectIconKey)
    {
        selectedImgae.SetSprite(selectIconKey);
        unSelectedImage.SetSprite(unSelectIconKey);
    }
}
