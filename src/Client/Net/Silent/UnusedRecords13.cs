/// <summary>Records with the commands 0x1300 to 0x13FF, about quizzes. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords13
{
    public class H1301_tagBeginExam : GameNetPackBasic
    {
        [BYTE] public short ExamType, IsBegin;
    }

    public class H1302_tagExamSubject : GameNetPackBasic
    {
        [BYTE] public short SubjectIndex;
        [BYTE] public ushort SubjectLen;
        [Chars(nameof(SubjectLen))] public string Subject;
        [BYTE] public ushort AnswerCount;
        [Many(nameof(AnswerCount))] public tagExamAnswer[] Answer;

        public class tagExamAnswer
        {
            [BYTE] public ushort AnswerLen;
            [Chars(nameof(AnswerLen))] public string Answer;
        }
    }

    public class H1303_tagSubjectResult : GameNetPackBasic
    {
        [BYTE] public short IsSuccess;
        [DWORD] public int Mark;
    }

    public class H1304_tagExamBillboard : GameNetPackBasic
    {
        [BYTE] public ushort BillboardCount;
        [Many(nameof(BillboardCount))] public tagExamPeople[] People;

        public class tagExamPeople
        {
            [BYTE] public ushort NameLen;
            [Chars(nameof(NameLen))] public string Name;
            [WORD] public short Mark;
        }
    }

    public class H1305_tagExamAnswerOK : GameNetPackBasic
    {
        [BYTE] public short Answer;
    }

    public class H1306_tagExamQuestion : GameNetPackBasic
    {
        [WORD] public short QuestionIndex, ExtraValue1;
        [BYTE] public short ExtraValue2, ExtraValue3, ExtraValue4, ExtraValue5;
    }

    public class H1307_tagExamResult : GameNetPackBasic
    {
        [BYTE] public short IsSuccess;
        [DWORD] public int Mark;
        [WORD] public short BillboardIndex;
    }

    public class H1308_tagActivateExamSpelFuncAnswer : GameNetPackBasic
    {
        [BYTE] public short Type;
        [WORD] public short QuestionNO;
        [BYTE] public short FunctionNO, FunctionOpt1, FunctionOpt2, FunctionOpt3, FunctionOpt4;
    }
}
