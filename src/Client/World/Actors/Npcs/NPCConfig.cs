/// <summary>All NPCs: monsters, bosses, pets, people to talk to and objects to gather.</summary>
public partial class NPCConfig : TableRow<NPCConfig>
{
    public int NPCID, NPCType;
    public string MODE, charName;
    public int NPCLV;
    public float ModleHeight, ModelRadius, ModeProportion;
    public Vector3 UIModeLOffset;
    public float UIModeLProportion;
    public Vector3 UIModelRotation;
    public int CanDeadFly, Country, MinAtk, MaxAtk, Def, Realm, PoisionAtk, FireAtk, IceAtk, PoisionDef, IceDef, ThunderDef;
    public int AtkInterval, Hit, MissRate, SuperHiteRate, OrgSpeed, MoveType, AtkDist, Skill1, Skill2, Skill3, Skill4, Skill5;
    public int Skill6, Skill7, Skill8, AtkType, Sight, MoveArea, DHP, MaxHPEx, IsBoss, SP, AIType, CanAttack;
    public float weight;
    public string HeadPortrait;
    public int Show, AtkFeedback, hurtFeedback, AutomaticFace, Dig;
    public int[] Sounds;
    public int LifeBarCount, NPCEffect, NPCSpeakID;
    public string Equips;
}
