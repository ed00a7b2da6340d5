-- The first script that runs. It loads the modules that others need from the start.
function LaunchStart()
    SkillMatchModel = require 'model.SkillMatch'
    PetHorseAwakingModel = require 'model.PetHorseAwaking'
    LogBook.Info('Scripts started')
end
