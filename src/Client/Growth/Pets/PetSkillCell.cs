using Vexal.UI;

/// <summary>One line with a pet skill: its name, unlock class and description.</summary>
public class PetSkillCell : Component
{
    Picture? skillIcon;
    Label? skillNameText, skillUnlockText, skillDesText;

    /// <summary>Shows the skill. The line stays unchanged if the skill doesn't exist.</summary>
    [PublicApi] public void SetModel(int skillId, int unlockLv)
    {
        if (SkillConfig.Get(skillId) is not { } row) return;
        skillIcon.SetSprite(row.IconName);
        skillNameText.Write(row.SkillName);
        skillUnlockText.Write(Language.Get("L1120", unlockLv));
        skillDesText.Write(row.Description);
    }
}

/// <summary>One line with a raised attribute. It slides in at its own height.</summary>
public class RaiseAttrCell : Component
{
    UIAlphaTween? alphaTween;
    PositionTween? moveTween;
    Label? nameText, preValueText, curValueText;

    [PublicApi] public void SetModel(string attrName, string preValue, string curValue)
    {
        nameText.Write(attrName + ":");
        preValueText.Write(preValue);
        curValueText.Write("+" + curValue);
    }

    [PublicApi] public void SetEndMovePos(float posY)
    {
        if (moveTween.IfAlive() is not { } move) return;
        (move.from, move.to) = (new(move.from.X, posY, 0), new(move.to.X, posY, 0));
    }

    protected override void OnEnabled()
    {
        alphaTween.IfAlive()?.Play();
        moveTween.IfAlive()?.Play();
    }
}
